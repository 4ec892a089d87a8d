import { range } from 'es-toolkit';
import { studyGuideReportsAdapter } from '@/model/adapters/studyGuideAdapters';
import { openStudyGuide } from '@/model/studyGuide/joinWeek';
import { makeDescription, makeSyllabus } from '@/model/syllabi/fixtures';
import { studyGuideReport, studyPlan } from '../../school/records/materials';
import { timeOf } from './chapter';

const chapterIds = range(40).map((place) => `chapter${place}`);
const syllabi = range(10).map((place) =>
  makeSyllabus({
    id: `syllabus${place}`,
    collectionId: `collection${place}`,
    periods: [{ chapterPlans: chapterIds.map((chapterId) => ({ chapterId })) }],
  }),
);
const collections = Object.fromEntries(
  syllabi.map(({ collectionId }) => [
    collectionId,
    { chapterDescriptions: chapterIds.map((id) => makeDescription({ id })) },
  ]),
);
const [sample] = Object.values(studyPlan.activities_by_week_day).flat();

/** 40 weeks with 20 steps each. */
const year = range(40).map((week) => ({
  ...studyGuideReport,
  week_end_date: `2026-${String(week).padStart(4, '0')}`,
  study_plan: {
    ...studyPlan,
    activities_by_week_day: Object.fromEntries(
      range(1, 6).map((day) => [
        day,
        range(4).map((step) => ({
          ...sample,
          id: `${week}-${day}-${step}`,
          chapter_id: `chapter${(week + step) % 40}`,
          syllabus_id: `syllabus${(day + step) % 10}`,
          self_assessment_exercise: undefined,
        })),
      ]),
    ),
  },
}));

export const name = 'the shown week of a year with 800 steps, against parsing the year';

export async function run(): Promise<{ measured: number; beside: number; limit: number; aim: number }> {
  const text = JSON.stringify(year);
  const runs = range(60).map(() => {
    // New reports each time: what was joined once is kept, and would cost nothing.
    const reports = year.map(studyGuideReportsAdapter.fromRemote);
    return {
      parsed: timeOf(() => JSON.parse(text)),
      made: timeOf(() => {
        const guide = openStudyGuide(reports, syllabi, collections);
        return guide.reports.slice(0, 1).map(guide.addChapterTitles);
      }),
    };
  });
  const beside = Math.min(...runs.map(({ parsed }) => parsed));
  return { measured: Math.min(...runs.map(({ made }) => made)), beside, limit: 1, aim: 0.5 };
}
