/*
 * Picks the cover that suits the chapter's format and wires its buttons to the store, the
 * navigator, pinning and the export dialog. Facts about the chapter and the user come from
 * useOverviewFacts: some decide here which handlers the cover gets, and the rest go straight to
 * it. An undefined handler stands for an action that is not offered. Printing and pinning pass
 * through a connection check first, and events are reported through the one `log` from
 * useChapterLog.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { fetchChapterRatings } from '@/actions/chapterRatings';
import { logError } from '@/common/reports/log';
import { SafeDimensions } from '@/common/styles/SafeDimensions';
import type { ScreenNavigator } from '@/kit/navigation';
import { getOlderTabsCount, getTabsCount } from '@/model/chapters/chapterTabs';
import { chapterSupports2020Features } from '@/model/chapters/divisionOutline';
import type { Chapter } from '@/model/models/Chapter';
import type { Syllabus } from '@/model/records/syllabus';
import type { TagData } from '@/model/records/tags';
import { schoolYearSegmentIdByYearId } from '@/model/tags/schoolYears';
import { segmentsNameById } from '@/model/tags/segments';
import { loadChapterForCollection } from '@/offline/loadChapterForCollection';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { ChapterProgress } from '@/ui/chapters/progress/ChapterProgress';
import { useFreshCounts } from '@/ui/chapters/useFreshCounts';
import { type ConnectionGuard, withNoConnectionModal } from '@/ui/chapters/withNoConnectionModal';
import { ChapterCover } from './cover/ChapterCover';
import { ChapterExport } from './export/ChapterExport';
import { DEPRECATED_ChapterOverview } from './olderFormat/DEPRECATED_ChapterOverview';
import { getHeaderHeight } from './olderFormat/headers';
import { useChapterLog } from './useChapterLog';
import { useOverviewFacts } from './useOverviewFacts';
import { usePinning } from './usePinning';

interface ChapterOverviewProps {
  navigator: ScreenNavigator;
  chapter: Chapter;
  syllabus: Syllabus;
  initialTab?: string;
  studentGroupId?: string | null;
  studentGroupTags?: TagData[];
}

/** Shows a chapter's cover, in the older or the newer format, and does what its buttons ask for. */
export const ChapterOverview = withNoConnectionModal(function ChapterOverview({
  navigator,
  chapter,
  syllabus,
  initialTab = 'content',
  studentGroupId,
  studentGroupTags,
  isOnline,
  alertIfNotConnected,
}: ChapterOverviewProps & ConnectionGuard) {
  const dispatch = useAppDispatch();
  const isTeacherOrCoordinator = useAppSelector(({ user }) => user.isTeacherOrCoordinator());
  // The names taken out here stay out of `facts`, which is spread into the cover. The spread comes
  // first there, so a prop written after it wins over a fact of the same name.
  const { canPin, canRate, canRefresh, canSeeChapterProgress, highlightCount, listedHomeworkCount, summary, ...facts } =
    useOverviewFacts(chapter, syllabus);
  const { getFacts, log } = useChapterLog(chapter, syllabus, initialTab);
  const [isExportShown, setExportShown] = useState(false);
  const { pin, unpin } = usePinning(chapter, log);
  useFreshCounts();

  // As an effect event this reads current values without being a dependency, so the effect below
  // runs on mount and not on later renders. The ratings are not awaited: "opened" is logged even
  // if fetching them fails.
  const begin = useEffectEvent(() => {
    if (isTeacherOrCoordinator) dispatch(fetchChapterRatings()).catch(logError);
    log('opened');
  });
  useEffect(() => begin(), []);

  function rate(accessedFrom: string) {
    // Read at the moment of the press. The initial tab is dropped, so the rating screen gets the
    // facts about the chapter without it, joined with `how`.
    const { 'Initial Tab': _, ...ofChapter } = getFacts();
    const how = {
      AccessedFrom: accessedFrom,
      Segment: segmentsNameById[schoolYearSegmentIdByYearId[syllabus.schoolYearId] ?? ''],
    };
    navigator.present({
      screen: 'ChapterRatingScene',
      props: {
        chapterId: chapter.id,
        syllabusId: syllabus.id,
        collectionId: syllabus.collectionId,
        basicChapterRatingEventProps: { ...ofChapter, ...how },
      },
    });
    log('rating', how);
  }
  // Wraps an action into a press handler. A truthy answer from alertIfNotConnected stops the
  // action. The action is called without arguments, so the press event never reaches `pin` or
  // `unpin`.
  const online = (act: () => unknown) => () => {
    if (!alertIfNotConnected(isOnline)) act();
  };
  // Without tags the result is undefined and the newer cover gets no counts. An empty list of tags
  // still counts, since an empty array is truthy.
  function countForClass() {
    const tagIds = studentGroupTags?.map(({ id }) => id);
    return tagIds && getTabsCount(summary, highlightCount, tagIds, studentGroupId);
  }
  // Read from `facts` rather than taken out above, because both the cover and ChapterProgress need
  // it.
  const { isSyllabusIntervalCurrent } = facts;
  const isOlder = !chapterSupports2020Features(chapter);
  const Cover = isOlder ? DEPRECATED_ChapterOverview : ChapterCover;
  // The older cover gets the pin handlers whatever canPin says; the newer one gets them only with
  // canPin.
  const mayPin = canPin || isOlder;
  // Taken off the window's height to give the progress modal its minimum height. On the newer
  // cover nothing is taken off, so the modal is at least as high as the window.
  const headerHeight = isOlder ? getHeaderHeight(true) : 0;
  return (
    <>
      <Cover
        {...facts}
        chapter={chapter}
        chapterProgress={
          canSeeChapterProgress && (
            <ChapterProgress
              actionOrigin="Chapter"
              chapterId={chapter.id}
              initialTab={initialTab}
              isSyllabusIntervalCurrent={isSyllabusIntervalCurrent}
              modalMinHeight={SafeDimensions.get('window').height - headerHeight}
              navigateToChapterRatingScene={() => rate('Conclusão de Capítulo')}
              syllabus={syllabus}
            />
          )
        }
        initialTab={initialTab}
        isChapterRated={summary?.chapterRated}
        isPreviewing={false}
        onChapterRatingPress={canRate ? () => rate('Capa do Capítulo') : undefined}
        onChapterRefreshButtonPress={
          canRefresh
            ? () =>
                dispatch(loadChapterForCollection(chapter.id, chapter.collectionId, syllabus.id, true)).catch(logError)
            : undefined
        }
        onClose={() => navigator.pop()}
        onListOpened={log}
        onPrintChapterButtonPress={online(() => setExportShown(true))}
        onPinChapter={mayPin ? online(pin) : undefined}
        onTabOpened={log}
        onUnPinChapter={mayPin ? online(unpin) : undefined}
        studentGroupId={studentGroupId}
        studentGroupTags={studentGroupTags}
        syllabus={syllabus}
        tabsCount={isOlder ? getOlderTabsCount(summary, highlightCount, listedHomeworkCount) : countForClass()}
      />
      <ChapterExport
        chapter={chapter}
        onClose={() => setExportShown(false)}
        onExported={() => log('exported')}
        syllabusId={syllabus.id}
        visible={isExportShown}
      />
    </>
  );
});
