import { mapValues, orderBy } from 'es-toolkit';
import { weakMapMemoize } from 'reselect';
import type {
  ChapterPerformance,
  StudyGuideLevel,
  StudyGuideReport,
  StudyPlan,
  StudyPlanActivity,
} from '@/model/records/materials';
import type { Syllabus } from '@/model/records/syllabus';
import { isValidActivityType, type StudyPlanActivityType } from './activitiesInfo';
import { type ChapterTitles, getActivityTitle } from './activityTitle';
import { isLevel } from './levelInfo';

/** Each step belongs to the minimum that the study plan asks for, or to the extra effort. */
export type ActivityKind = 'basic' | 'complementary';

export interface ShownActivity extends StudyPlanActivity {
  type: StudyPlanActivityType;
  activityTitle: string;
  kind: ActivityKind;
}

export type RatedChapter = ChapterPerformance & { title: string };

interface ShownStudyPlan extends Omit<StudyPlan, 'activitiesByWeekDay'> {
  activitiesByWeekDay: Record<string, readonly ShownActivity[]>;
}

/** A week of the study guide, with the names of its chapters. */
export interface ShownWeek extends Omit<StudyGuideReport, 'studyPlan'> {
  chaptersByLevel: Record<StudyGuideLevel, RatedChapter[]>;
  studyPlan: ShownStudyPlan | null;
}

type Books = [syllabi: readonly Syllabus[], collectionsById: ChapterTitles];

/**
 * Adds the name of its chapter to a step of the study plan. The results are kept: when a step is marked as done, only
 * its own day is drawn again.
 */
const joinActivity = weakMapMemoize((activity: StudyPlanActivity, ...books: Books): ShownActivity | null => {
  const { type, isBasicTraining } = activity;
  const activityTitle = getActivityTitle(activity.chapterId, activity.syllabusId, ...books);
  if (!activityTitle || !isValidActivityType(type)) return null;
  return { ...activity, type, activityTitle, kind: isBasicTraining ? 'basic' : 'complementary' };
});

const joinDay = weakMapMemoize((activities: readonly StudyPlanActivity[], ...books: Books) =>
  activities.flatMap((activity) => joinActivity(activity, ...books) ?? []),
);

function getChaptersByLevel(performances: readonly ChapterPerformance[], books: Books) {
  const chaptersByLevel: ShownWeek['chaptersByLevel'] = { low: [], medium: [], high: [] };
  for (const chapter of performances) {
    const title = isLevel(chapter.gradeLevel) && getActivityTitle(chapter.chapterId, chapter.syllabusId, ...books);
    if (title && isLevel(chapter.gradeLevel)) chaptersByLevel[chapter.gradeLevel].push({ ...chapter, title });
  }
  return chaptersByLevel;
}

/** Adds the names of the chapters to a week. Chapters and steps that the app cannot open are left out. */
const joinWeek = weakMapMemoize((report: StudyGuideReport, ...books: Books): ShownWeek => {
  const { studyPlan, chapterPerformances } = report;
  return {
    ...report,
    chaptersByLevel: getChaptersByLevel(chapterPerformances, books),
    studyPlan: studyPlan && {
      ...studyPlan,
      activitiesByWeekDay: mapValues(studyPlan.activitiesByWeekDay, (ofDay) => joinDay(ofDay, ...books)),
    },
  };
});

/** A student's weeks, newest first. Names are added only to the week on the screen: a year has hundreds of steps. */
export const openStudyGuide = (reports: readonly StudyGuideReport[], syllabi: Books[0], collectionsById: Books[1]) => ({
  reports: orderBy(reports, ['weekEndDate'], ['desc']),
  addChapterTitles: (report: StudyGuideReport) => joinWeek(report, syllabi, collectionsById),
});
