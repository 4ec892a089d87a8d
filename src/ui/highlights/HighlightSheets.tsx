import { orderBy, partition } from 'es-toolkit';
import { memo } from 'react';
import { colors } from '@/common/styles/colors';
import { useOneAtATime } from '@/kit/modals/useOneAtATime';
import { getHighlightables } from '@/model/highlights/getHighlightables';
import { isMyHighlight } from '@/model/highlights/isMyHighlight';
import { findParagraph } from '@/model/highlights/matchHighlights';
import type { Chapter } from '@/model/models/Chapter';
import type { ChapterHighlight } from '@/model/models/ChapterHighlight';
import { defaultSubjectColors } from '@/model/subjects/knownSubjects';
import { useAppSelector } from '@/store/hooks';
import { EditHighlightModal } from './editor/EditHighlightModal';
import { ViewHighlightsModal } from './list/ViewHighlightsModal';
import { ShareHighlightTutorialModal } from './ShareHighlightTutorialModal';
import type { Highlighting } from './useHighlighting';

interface HighlightSheetsProps extends Highlighting {
  /** The chapter with its highlights. */
  chapter: Chapter;
  canHighlight: boolean;
  /** Whether the selected interval is the current one. */
  isCurrent: boolean;
}

/** The sheets about highlights that open over the pages. Turning a page must not draw them again. */
export const HighlightSheets = memo(function HighlightSheets({
  chapter,
  canHighlight,
  isCurrent,
  sheet,
  edited,
  listed,
  isSharingNew,
  actions,
}: HighlightSheetsProps) {
  const user = useAppSelector((state) => state.user);
  const turn = useOneAtATime(sheet);
  const present = listed && findParagraph(getHighlightables(chapter), listed);
  const isMine = (highlight: ChapterHighlight) => isMyHighlight(highlight, user);
  const [own, others] = partition(present?.highlights ?? [], isMine);
  const primaryColor = (chapter.subject ?? defaultSubjectColors).color;
  return (
    <>
      <ShareHighlightTutorialModal
        {...turn('shareTutorial')}
        onShare={actions.tryToShare}
        onTutorialDone={actions.endShareTutorial}
        primaryColor={primaryColor}
      />
      <EditHighlightModal
        {...turn('editHighlight')}
        highlight={edited}
        onClose={actions.close}
        onDelete={actions.remove}
        onSave={actions.save}
        primaryColor={colors.BLUE_TWO}
        shouldAnimateSwitchToggle={isSharingNew}
        showDefaultHashtags={user.isStudent()}
        showShareButton={user.isTeacher() && isCurrent}
      />
      <ViewHighlightsModal
        {...turn('viewHighlights')}
        highlights={[...newestFirst(own), ...newestFirst(others)]}
        onDismiss={actions.close}
        onRequestCreate={() => present && actions.requests.onCreateHighlightRequested(present, present)}
        onRequestEdit={actions.requests.onEditHighlightRequested}
        primaryColor={primaryColor}
        showCreateEmptyView={canHighlight && own.length === 0}
      />
    </>
  );
});

/** Highlights without a date count as the newest: the school has not recorded them yet. */
const newestFirst = (highlights: ChapterHighlight[]) =>
  orderBy(highlights, [({ updatedAt }) => updatedAt?.getTime() ?? Number.POSITIVE_INFINITY], ['desc']);
