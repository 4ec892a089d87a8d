/*
 * Chooses what the content tab of a class shows and gathers the data for it. The outer component
 * looks for the syllabus's collection in the store. When it is there, the inner component joins
 * chapter descriptions with chapter summaries into periods and passes them to the list, along with
 * a memoized set of actions. Otherwise the collection resource gates an empty view that depends on
 * the role. The visit is recorded in either case, because its hook runs before that choice.
 */
import { useEffect, useMemo } from 'react';
import { fetchChapterRatings } from '@/actions/chapterRatings';
import { requireRecord } from '@/common/invariant';
import { EventLogger } from '@/common/reports/EventLogger';
import { logError } from '@/common/reports/log';
import { getChapterSummariesResourceSelector } from '@/data/selectors/chapterSummaries';
import { getCollectionWithSubjectsResourceSelector } from '@/data/selectors/collectionResources';
import { getCollectionsWithSubjects } from '@/data/selectors/collections';
import { getSelectedSyllabusInterval } from '@/data/selectors/syllabusIntervals';
import { getSyllabusSuggestionFromSyllabusResourceSelector } from '@/data/selectors/syllabusSuggestions';
import { UnavailableContent } from '@/kit/feedback/UnavailableContent';
import { OptionalResources } from '@/kit/gates/OptionalResources';
import { ResourceDependency } from '@/kit/gates/ResourceDependency';
import type { ScreenNavigator } from '@/kit/navigation';
import type { StudentGroup } from '@/model/records/studentGroup';
import type { TagData } from '@/model/records/tags';
import { getSyllabusStudentGroups } from '@/model/syllabi/classes';
import { getPeriodsWithChapterData } from '@/model/syllabi/planningRows';
import { useAppDispatch, useAppSelector, useIsStudent } from '@/store/hooks';
import { useFreshCounts } from '@/ui/chapters/useFreshCounts';
import { CurrentStudentGroupContext } from '@/ui/studentGroups/CurrentStudentGroupContext';
import { NoClassroomAvailable } from '../emptyViews';
import { MoreAboutSyllabus } from './MoreAboutSyllabus';
import { SyllabusChapterIndex } from './SyllabusChapterIndex';
import type { SyllabusOfClass } from './SyllabusOfClass';
import { useChapterActions } from './useChapterActions';

interface ChapterIndexContainerProps {
  navigator: ScreenNavigator;
  /** The syllabus that the screen was opened with. */
  initialSyllabusId: string;
  /**
   * The syllabus whose chapters are listed. It is supplied separately from initialSyllabusId, so
   * the two ids can differ.
   */
  syllabus: SyllabusOfClass;
  studentGroup: StudentGroup;
  studentGroupTags: TagData[];
}

/** The tab "Conteúdo" of a class: every chapter of the year, and how far the class is. */
export function ChapterIndexContainer(props: ChapterIndexContainerProps) {
  const { collectionId } = props.syllabus;
  const hasCollection = useAppSelector((state) => collectionId in getCollectionsWithSubjects(state).objects);
  const collection = useAppSelector(getCollectionWithSubjectsResourceSelector(collectionId));
  const isStudent = useIsStudent();
  useVisit();
  // A collection already in the store is shown without passing through the gate below, whose
  // content is therefore reached only while the store lacks the collection. Keeping the chapters
  // in a component of their own also lets that component call its hooks unconditionally, which
  // this early return would otherwise prevent.
  if (hasCollection) return <ChaptersOfCollection {...props} />;
  return (
    <ResourceDependency resources={{ collection }}>
      {() => (isStudent ? <UnavailableContent /> : <NoClassroomAvailable />)}
    </ResourceDependency>
  );
}

/** Fetches the chapter ratings, but not for students, and sends the analytics event of the visit. */
function useVisit() {
  const dispatch = useAppDispatch();
  const isStudent = useIsStudent();
  const selectedYear = useAppSelector((state) => getSelectedSyllabusInterval(state)?.calendarYear);
  // Nothing awaits the dispatch, so a failed fetch is passed to logError instead of becoming an
  // unhandled rejection.
  useEffect(() => {
    if (!isStudent) dispatch(fetchChapterRatings()).catch(logError);
  }, [isStudent, dispatch]);
  // The event goes out on mount and again whenever the selected year changes. The year is
  // undefined while no interval is selected.
  useEffect(() => EventLogger.logEvent('Home - Open Home', { selectedYear }), [selectedYear]);
}

/**
 * One shared object serves as the fallback, so its identity stays the same between renders. A
 * literal written at the point of use would be new each time and would make the periods memo below
 * recompute on every render.
 */
const noSummaries = {};

function ChaptersOfCollection({
  navigator,
  initialSyllabusId,
  syllabus,
  studentGroup,
  studentGroupTags,
}: ChapterIndexContainerProps) {
  // The selector for the chapter summaries is built from this interval, so a missing one is dealt
  // with before anything else is read.
  const interval = requireRecord(
    useAppSelector(getSelectedSyllabusInterval),
    'Expected a syllabus interval to be selected',
  );
  const isStudent = useIsStudent();
  // Stays undefined if the collection is not in the store. The periods receive it as it is, while
  // the header gets an empty array instead.
  const descriptions = useAppSelector(
    (state) => getCollectionsWithSubjects(state).objects[syllabus.collectionId]?.chapterDescriptions,
  );
  const allSummaries = useAppSelector(getChapterSummariesResourceSelector(interval));
  // Looked up by the syllabus the screen was opened with, whereas the rest of this component works
  // with the current syllabus. The header compares the subjects before it uses the suggestion.
  const baseSuggestion = useAppSelector(getSyllabusSuggestionFromSyllabusResourceSelector(initialSyllabusId));
  const summaries = allSummaries.data?.[syllabus.id] ?? noSummaries;
  // The list memoizes its sections on this array, so a stable identity here spares work there too.
  // The whole studentGroup is a dependency although only its id is used, so a new object for the
  // same class also recomputes the periods.
  const periods = useMemo(
    () =>
      getPeriodsWithChapterData(
        syllabus,
        descriptions,
        summaries,
        null,
        studentGroup.id,
        getSyllabusStudentGroups(syllabus),
      ),
    [syllabus, descriptions, summaries, studentGroup],
  );
  const actions = useChapterActions({ navigator, syllabus, studentGroup, studentGroupTags });
  useFreshCounts();
  // Students wait on the summaries only, because their header makes no use of the suggestion. The
  // syllabus id as key remounts the list when the syllabus changes, which drops the periods kept
  // open for the previous one.
  return (
    <OptionalResources resources={isStudent ? [allSummaries] : [allSummaries, baseSuggestion]}>
      <CurrentStudentGroupContext value={studentGroup.id}>
        <SyllabusChapterIndex
          key={syllabus.id}
          actions={actions}
          header={
            <MoreAboutSyllabus
              baseSuggestion={baseSuggestion.data}
              descriptions={descriptions ?? []}
              navigator={navigator}
              syllabus={syllabus}
            />
          }
          periods={periods}
          syllabus={syllabus}
        />
      </CurrentStudentGroupContext>
    </OptionalResources>
  );
}
