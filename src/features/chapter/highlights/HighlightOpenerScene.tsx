import { useEffect, useEffectEvent } from 'react';
import { getChapterResourceSelector } from '@/data/selectors/chapters';
import { getChapterDescriptionFromCollection } from '@/data/selectors/collections';
import { getReadersHighlightsForPreview } from '@/data/selectors/highlights/readersHighlights';
import { getSyllabusResourceSelector } from '@/data/selectors/syllabus';
import { getSelectedSyllabusInterval } from '@/data/selectors/syllabusIntervals';
import type { ChapterHighlight } from '@/model/models/ChapterHighlight';
import { getSyllabusChapterNumber } from '@/model/syllabi/chapterPlans';
import { getChapterScreenName } from '@/model/syllabi/getChapterScreenName';
import { isFeatureEnabled } from '@/store/features/isFeatureEnabled';
import { useAppSelector, useGetState } from '@/store/hooks';
import { LoadingChapterContainer } from '@/ui/chapters/LoadingChapterContainer';
import { EscapablePermanentErrorComponent, EscapableRetryComponent } from '@/ui/feedback/errorViews';
import { EscapableSpinner } from '@/ui/gates/EscapableSpinner';
import { useResources } from '@/ui/gates/useResources';
import type { Route, ScreenNavigator } from '@/ui/navigation';
import { useSending } from '@/ui/useSending';

interface HighlightOpenerSceneProps {
  syllabusId: string;
  highlight: Pick<ChapterHighlight, 'id' | 'chapterId'>;
  studentGroupTags?: unknown[];
  navigator: ScreenNavigator;
}

/** Brings a chapter to the device, and opens it at one highlight. */
export function HighlightOpenerScene({
  syllabusId,
  highlight,
  studentGroupTags,
  navigator,
}: HighlightOpenerSceneProps) {
  const { chapterId, id: initiallySelectedHighlightId } = highlight;
  const syllabusResource = useAppSelector(getSyllabusResourceSelector(syllabusId));
  const syllabus = syllabusResource.data;
  const place = syllabus && { chapterId, collectionId: syllabus.collectionId };
  const description = useAppSelector((state) => place && getChapterDescriptionFromCollection(state, place));
  const chapterResource = useAppSelector((state) =>
    place ? getChapterResourceSelector(place.collectionId, chapterId, syllabusId)(state) : null,
  );
  const { status, requestRetry } = useResources({ syllabus: syllabusResource, chapter: chapterResource });
  const isReady = status === 'success' || status === 'refreshing';

  const getState = useGetState();
  const [, send] = useSending();
  function findTarget(): Route {
    const state = getState();
    const props = { syllabusId, chapterId, initiallySelectedHighlightId };
    const versionId = chapterResource?.data?.versionId;
    const groups = getReadersHighlightsForPreview(state, { ...props, ...place, versionId });
    const group = groups.find(({ highlights }) => highlights.some(({ id }) => id === initiallySelectedHighlightId));
    if (group && group.cardIndex !== null) {
      return { screen: 'ChapterLecture', props: { ...props, versionId, selectedCardIndex: group.cardIndex } };
    }
    const isWhole = isFeatureEnabled(state, 'enable-full-chapter-overview-for-coordinators');
    const screen = getChapterScreenName(getSelectedSyllabusInterval(state), state.user, isWhole);
    return { screen, props: { ...props, initialTab: 'highlights', studentGroupTags } };
  }
  const leave = useEffectEvent(() =>
    send(async (late) => {
      await navigator.waitForPendingNavigations();
      late.replace(findTarget(), { animated: false });
    }),
  );
  useEffect(() => {
    if (isReady) void leave();
  }, [isReady]);

  const wayOut = { buttonType: 'close', onEscape: () => navigator.pop() } as const;
  const isKnown = syllabusResource.status === 'success' || syllabusResource.status === 'refreshing';
  if (status === 'permanent_error' || (isKnown && !description))
    return <EscapablePermanentErrorComponent {...wayOut} />;
  if (status === 'transient_error') return <EscapableRetryComponent {...wayOut} performRetry={requestRetry} />;
  if (!syllabus || !description) return <EscapableSpinner {...wayOut} />;
  return (
    <LoadingChapterContainer
      chapterDescription={description}
      chapterNumber={getSyllabusChapterNumber(syllabus, chapterId)}
      navigator={navigator}
      progress={chapterResource?.progress}
      subjectName={description.subject?.name}
      syllabusTitle={syllabus.title}
    />
  );
}
