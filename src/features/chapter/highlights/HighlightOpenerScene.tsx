/*
 * Loads a chapter behind a spinner and then puts the screen with the wanted highlight in the
 * spinner's place. The outer scene waits for the chapter, and the inner one starts leaving as soon
 * as it is mounted. The target is the reading screen if the highlight's text has a page, or else
 * the chapter's screen with its tab of highlights. Until then the reader can close the spinner.
 */
import { useEffect, useEffectEvent } from 'react';
import { requireRecord } from '@/common/invariant';
import { getReadersHighlightsForPreview } from '@/data/selectors/highlights/readersHighlights';
import { getSelectedSyllabusInterval } from '@/data/selectors/syllabusIntervals';
import { EscapableSpinner } from '@/kit/gates/EscapableSpinner';
import type { Route, ScreenNavigator } from '@/kit/navigation';
import { useSending } from '@/kit/useSending';
import type { Chapter } from '@/model/models/Chapter';
import type { ChapterHighlight } from '@/model/models/ChapterHighlight';
import type { TagData } from '@/model/records/tags';
import { getChapterScreenName } from '@/model/syllabi/getChapterScreenName';
import { isFeatureEnabled } from '@/store/features/isFeatureEnabled';
import { useGetState } from '@/store/hooks';
import { ChapterOfSyllabus } from '@/ui/chapters/loading/ChapterOfSyllabus';

interface HighlightOpenerSceneProps {
  syllabusId: string;
  highlight: Pick<ChapterHighlight, 'id' | 'chapterId'>;
  studentGroupTags?: TagData[];
  navigator: ScreenNavigator;
}

/** Brings a chapter to the device, and opens it at one highlight. */
export function HighlightOpenerScene(props: HighlightOpenerSceneProps) {
  const { chapterId } = requireRecord(props.highlight, 'Expected a highlight to open');
  return (
    <ChapterOfSyllabus chapterId={chapterId} navigator={props.navigator} syllabusId={props.syllabusId}>
      {(chapter) => <WayToHighlight {...props} chapter={chapter} />}
    </ChapterOfSyllabus>
  );
}

function WayToHighlight({
  chapter: { id: chapterId, collectionId, versionId },
  highlight: { id: initiallySelectedHighlightId },
  navigator,
  studentGroupTags,
  syllabusId,
}: HighlightOpenerSceneProps & { chapter: Chapter }) {
  const getState = useGetState();
  const [, send] = useSending();
  // Reads the store when called rather than when drawn, so it finds highlights that have arrived
  // in the meantime.
  function findTarget(): Route {
    const state = getState();
    const props = { syllabusId, chapterId, initiallySelectedHighlightId };
    const groups = getReadersHighlightsForPreview(state, { ...props, collectionId, versionId });
    const group = groups.find(({ highlights }) => highlights.some(({ id }) => id === initiallySelectedHighlightId));
    // Compared with null because 0 is the first page.
    if (group && group.cardIndex !== null) {
      return { screen: 'ChapterLecture', props: { ...props, versionId, selectedCardIndex: group.cardIndex } };
    }
    // Reached in two cases: no group contains the highlight, or its group no longer has a page.
    // Which screen shows the list depends on the selected interval, the user and this feature.
    const isWhole = isFeatureEnabled(state, 'enable-full-chapter-overview-for-coordinators');
    const screen = getChapterScreenName(getSelectedSyllabusInterval(state), state.user, isWhole);
    const inList = { ...props, initialTab: 'highlights', studentGroupTags };
    return { screen, props: inList };
  }
  // As an effect event it sees the props of the latest drawing without being a dependency, so the
  // effect below can run once.
  const leave = useEffectEvent(() =>
    send(async (late) => {
      // The wait comes before findTarget, so the target is chosen from the state at the moment of
      // leaving. Replacing, instead of presenting on top, keeps the spinner from being there on
      // the way back.
      await navigator.waitForPendingNavigations();
      late.replace(findTarget(), { animated: false });
    }),
  );
  // React takes what an effect returns for its cleanup, so void discards the result of leave.
  useEffect(() => void leave(), []);
  return <EscapableSpinner buttonType="close" onEscape={() => navigator.pop()} />;
}
