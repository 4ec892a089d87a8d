/*
 * Supplies the chapter list with its actions: opening a chapter, creating homework or material for
 * it, rating it, and recording a press on an unpublished one. Those that lead to a screen pair the
 * navigation with an analytics event. The functions are memoized together, and store state is read
 * through getState when one is called, so state changes do not rebuild them. Opening goes through
 * openWhereItLies, which receives the actual navigation as a callback.
 */
import { useMemo } from 'react';
import { track } from '@/common/reports/track';
import { getChapterDescriptionFromCollection } from '@/data/selectors/collections';
import { getSelectedSyllabusInterval } from '@/data/selectors/syllabusIntervals';
import type { ScreenNavigator } from '@/kit/navigation';
import { getHomeworkCreationScreen } from '@/model/activities/newActivity';
import type { ChapterTabKey } from '@/model/chapters/chapterTabs';
import type { StudentGroup } from '@/model/records/studentGroup';
import type { Syllabus } from '@/model/records/syllabus';
import type { TagData } from '@/model/records/tags';
import { getChapterScreenName } from '@/model/syllabi/getChapterScreenName';
import { getSyllabusSchoolYearName } from '@/model/syllabi/presentation';
import { schoolYearSegmentIdByYearId } from '@/model/tags/schoolYears';
import { segmentsNameById } from '@/model/tags/segments';
import { isFeatureEnabled } from '@/store/features/isFeatureEnabled';
import { useAppDispatch, useGetState } from '@/store/hooks';
import type { ChapterRow, PlannedDescription } from '@/ui/chapters/card/ChapterCard';
import { openWhereItLies } from '../openWhereItLies';

/**
 * The Record type makes the compiler demand an event name for each tab key, so a new tab cannot be
 * left out.
 */
const openEvents: Record<ChapterTabKey, string> = {
  attachments: 'Home - Open Extra Content',
  content: 'Home - Open Chapter',
  highlights: 'Home - Open Highlights',
  homework: 'Home - Open Homework',
};

interface Shown {
  navigator: ScreenNavigator;
  /**
   * Only the fields used by the actions are required, so a plain syllabus record is enough.
   */
  syllabus: Pick<Syllabus, 'id' | 'collectionId' | 'schoolYearId' | 'title'>;
  studentGroup: Pick<StudentGroup, 'id'>;
  studentGroupTags: TagData[];
}

type Opened = Pick<ChapterRow, 'chapterDescription' | 'chapterSummary'>;

/** What can be done with the chapters of a class. The functions stay the same while the class does. */
export function useChapterActions({ navigator, syllabus, studentGroup, studentGroupTags }: Shown) {
  const dispatch = useAppDispatch();
  const getState = useGetState();
  // The list builds its own callback on the identity of this object. A new syllabus, class or tags
  // array rebuilds it even when the contents are equal, so callers should pass stable references.
  return useMemo(() => {
    const syllabusId = syllabus.id;
    const studentGroupId = studentGroup.id;

    function openChapter({ chapterDescription, chapterSummary }: Opened, initialTab: ChapterTabKey) {
      // One snapshot, taken at the time of the call, serves the flags, the choice of screen and
      // the progress, so they agree with each other.
      const state = getState();
      // The demonstration flag comes first and overrides the screen that the interval, the user
      // and the coordinator flag would select.
      const screen = isFeatureEnabled(state, 'content-demonstration')
        ? 'PreviewChapterVersionOverview'
        : getChapterScreenName(
            getSelectedSyllabusInterval(state),
            state.user,
            isFeatureEnabled(state, 'enable-full-chapter-overview-for-coordinators'),
          );
      const props = { syllabusId, chapterId: chapterDescription.id, initialTab, studentGroupId, studentGroupTags };
      navigator.push({ screen, props });
      // Progress is read only for students, from the first entry of the summary. For other users
      // it stays undefined, so all three flags in the event are false.
      const progress = state.user.isStudent() ? chapterSummary?.chapterProgresses[0] : undefined;
      // A check-in without a check-out gives specialLayout true. With both dates, or with neither,
      // it is false.
      const [hasCheckIn, hasCheckOut] = [Boolean(progress?.checkInDate), Boolean(progress?.checkOutDate)];
      track(openEvents[initialTab], {
        Syllabus: syllabus.title,
        'Chapter Title': chapterDescription.title,
        hasCheckIn,
        hasCheckOut,
        specialLayout: hasCheckIn && !hasCheckOut,
      });
    }

    // The kind becomes part of the event name. Callers pass only an id, so title and subject are
    // looked up in the collection. If the chapter is not found, the event still goes out with
    // those fields undefined.
    function logCreation(kind: 'homework' | 'extra content', chapterId: string) {
      const chapter = getChapterDescriptionFromCollection(getState(), {
        chapterId,
        collectionId: syllabus.collectionId,
      });
      track(`Home - Teacher opened ${kind} creation`, {
        Syllabus: syllabus.title,
        Year: getSyllabusSchoolYearName(syllabus),
        'Chapter Title': chapter?.title,
        Subject: chapter?.subject.name,
      });
    }

    return {
      // The tab falls back to the content tab. openChapter is handed over as a function, so it
      // navigates and records the event only when openWhereItLies calls it.
      openPublished: (row: Opened, tab: ChapterTabKey = 'content') =>
        dispatch(openWhereItLies(row.chapterDescription, () => openChapter(row, tab))),
      // Only records the event. Showing the modal is left to the caller, which holds its
      // visibility.
      tellUnpublished({ subject, title }: PlannedDescription) {
        const properties = { Syllabus: syllabus.title, Subject: subject.name, 'Chapter Title': title };
        track('Home - Unpublished chapter modal opened', properties);
      },
      createHomework(chapterId: string) {
        navigator.present({
          screen: getHomeworkCreationScreen(),
          props: { syllabusId, chapterId, studentGroupId },
        });
        logCreation('homework', chapterId);
      },
      // The chapter id is passed on as the place from which the form was reached, and the content
      // type is fixed, so announcements are not created through here.
      createMaterial(accessedFromChapterId: string) {
        logCreation('extra content', accessedFromChapterId);
        navigator.present({
          screen: 'ExtraContentCreation',
          props: {
            action: 'create',
            accessedFromChapterId,
            extraContentType: 'extraContent',
            syllabusId,
            studentGroupId,
          },
        });
      },
      rateChapter({ id, subject, title }: PlannedDescription, initialTab: ChapterTabKey, accessedFrom: string) {
        // The rating screen and the start event share these properties. The initial tab is added
        // to the event alone. The year is undefined while no interval is selected.
        const basicChapterRatingEventProps = {
          Subject: subject.name,
          Syllabus: syllabus.title,
          'Chapter Title': title,
          Year: getSelectedSyllabusInterval(getState())?.displayName,
          AccessedFrom: accessedFrom,
          Segment: segmentsNameById[schoolYearSegmentIdByYearId[syllabus.schoolYearId] ?? ''],
        };
        const { collectionId } = syllabus;
        navigator.present({
          screen: 'ChapterRatingScene',
          props: { chapterId: id, syllabusId, collectionId, basicChapterRatingEventProps },
        });
        track('ChapterRating Started', { ...basicChapterRatingEventProps, 'Initial Tab': initialTab });
      },
    };
  }, [dispatch, getState, navigator, syllabus, studentGroup, studentGroupTags]);
}

/**
 * Derived from the hook, so the type follows whatever actions it returns.
 */
export type ChapterActions = ReturnType<typeof useChapterActions>;
