import { layoutConstants } from '@/common/styles/layoutConstants';
import { fontScales } from '@/common/utils';
import type { ChapterHighlight } from '@/model/models/ChapterHighlight';

/** The highlights of one balloon in the column beside the page. */
interface SideNote {
  highlights: ChapterHighlight[];
}

const { CHAPTER_CONTENT_WIDTH, SIDE_NOTE_MIN_WIDTH } = layoutConstants;

export const isLargeEnoughForSideNotes = (width: number) => width > CHAPTER_CONTENT_WIDTH + 2 * SIDE_NOTE_MIN_WIDTH;

/** The largest letters need the whole width. */
export const areLettersTooLargeForSideNotes = (fontScale: number) => fontScale === fontScales.LARGE.scale;

export const sideNoteKeyExtractor = ({ highlights }: SideNote) => highlights.map(({ id }) => id).join('-');
