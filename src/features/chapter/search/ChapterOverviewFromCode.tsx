import { maxBy } from 'es-toolkit';
import { useContext, useEffect, useEffectEvent, useRef } from 'react';
import { EventLogger } from '@/common/reports/EventLogger';
import { getChapterCodesMappingResource } from '@/data/selectors/chapters';
import { getOfficialCollectionsWithPublishedChapterIds } from '@/data/selectors/collectionResources';
import { getChapterDescriptionFromCollection } from '@/data/selectors/collections';
import { getSelectedSyllabusInterval } from '@/data/selectors/syllabusIntervals';
import { getSyllabiResource } from '@/data/selectors/syllabusResources';
import { PlaceContext } from '@/kit/contexts/PlaceContext';
import { ResourceDependency } from '@/kit/gates/ResourceDependency';
import type { ScreenNavigator } from '@/kit/navigation';
import type { Syllabus } from '@/model/records/syllabus';
import { getSyllabusChapterIds } from '@/model/syllabi/chapterPlans';
import { getYearName } from '@/model/tags/tagUtils';
import { useAppSelector, useFeature } from '@/store/hooks';
import { ChapterOverviewScene } from '../overview/ChapterOverviewScene';
import { PreviewChapterVersionOverviewScene } from '../preview/PreviewChapterVersionOverviewScene';
import { useStoredChapter } from '../useStoredChapter';
import { ChapterFromCodeNotFound } from './ChapterFromCodeNotFound';

interface CodeProps {
  navigator: ScreenNavigator;
  /** As it was typed or scanned. */
  chapterCode?: string;
  /** The first page is 1. */
  pageNumber?: number;
}

/** The chapter whose code is printed in a book. */
export function ChapterOverviewFromCode(props: CodeProps) {
  const { chapterCode = '', navigator } = props;
  const chapterIds = useAppSelector(getChapterCodesMappingResource);
  const officialCollections = useAppSelector(getOfficialCollectionsWithPublishedChapterIds);
  const syllabi = useAppSelector(getSyllabiResource);
  const selected = useAppSelector(getSelectedSyllabusInterval);
  return (
    <ResourceDependency leave="back" resources={{ chapterIds, officialCollections, syllabi }}>
      {(data) => {
        const chapterId = data.chapterIds[chapterCode.toUpperCase()];
        if (!chapterId) return <ChapterFromCodeNotFound navigator={navigator} />;
        const planning = data.syllabi.filter((syllabus) => getSyllabusChapterIds(syllabus).includes(chapterId));
        // The lists of a chapter are those of the selected year. Late in the year teachers also plan the next one.
        const ofSelectedYear = planning.find(({ id }) => selected?.syllabusIds.includes(id));
        const collection = data.officialCollections.find(({ chapterIds: published }) => published.includes(chapterId));
        return (
          <FoundChapter
            {...props}
            chapterId={chapterId}
            collectionId={collection?.collectionId}
            syllabus={ofSelectedYear ?? maxBy(planning, ({ year }) => year)}
          />
        );
      }}
    </ResourceDependency>
  );
}

interface FoundChapterProps extends CodeProps {
  chapterId: string;
  /** The newest collection in which the chapter is published. */
  collectionId?: string;
  /** Of the syllabi that plan the chapter, the one of the selected year, else that of the latest. */
  syllabus?: Syllabus;
}

function FoundChapter({ chapterCode, chapterId, collectionId, navigator, pageNumber, syllabus }: FoundChapterProps) {
  const description = useAppSelector((state) =>
    collectionId ? getChapterDescriptionFromCollection(state, { chapterId, collectionId }) : undefined,
  );
  const hasCover = useFeature('initial-segments/chapter-cover');
  const isViewLogged = useRef(false);
  const isKnown = Boolean(syllabus || description);

  const logView = useEffectEvent(() => {
    if (isViewLogged.current) return;
    isViewLogged.current = true;
    EventLogger.logEvent('ChapterLecture Viewed From Code', {
      'Chapter Code': chapterCode,
      'Page Number': pageNumber,
      'Chapter Title': description?.title,
      Subject: description?.subject.name,
      Syllabus: syllabus?.title,
      Year: syllabus && getYearName(syllabus.schoolYearId),
    });
  });
  useEffect(() => {
    if (isKnown) logView();
  }, [isKnown]);

  // The class may have the chapter in an older book than the latest: the cover loads it from there.
  const bookId = syllabus?.collectionId ?? collectionId;
  // The page opens over the cover, but not before the chapter is there: it would hide the progress, and the retry.
  const isLoaded =
    useStoredChapter({ chapterId, versionId: description?.versionId, collectionId: bookId }) !== undefined;
  const { isOnTop } = useContext(PlaceContext);
  const isPageDue = useRef(true);
  const openPage = useEffectEvent(() => {
    if (!pageNumber || !description || !hasCover || !isPageDue.current) return;
    isPageDue.current = false;
    if (!isOnTop()) return;
    const { versionId } = description;
    const place = { chapterId, collectionId: bookId, syllabusId: syllabus?.id, versionId };
    navigator.push({ screen: 'ChapterLecture', props: { ...place, selectedCardIndex: pageNumber - 1 } });
  });
  useEffect(() => {
    if (isLoaded) openPage();
  }, [isLoaded]);

  const shown = { chapterId, navigator, pageNumber: pageNumber || undefined };
  return syllabus ? (
    <ChapterOverviewScene {...shown} syllabusId={syllabus.id} />
  ) : (
    <PreviewChapterVersionOverviewScene {...shown} collectionId={collectionId} />
  );
}
