import { range } from 'es-toolkit';
import { User } from '@/model/models/User';
import type { ChapterSummary } from '@/model/records/studentGroup';
import { getSortedSyllabusStudentGroups } from '@/model/studentGroups/syllabusStudentGroups';
import { makeDescription, makeStudentGroup, makeSyllabus } from '@/model/syllabi/fixtures';
import { timeOf } from './chapter';

const classIds = range(60).map((place) => `class${place}`);
const chapterIds = range(40).map((place) => `chapter${place}`);

/** Ten subjects with six classes each, all of which have begun every second chapter. */
const syllabi = range(10).map((place) =>
  makeSyllabus({
    id: `syllabus${place}`,
    periods: range(4).map((period) => ({
      chapterPlans: chapterIds.slice(period * 10, period * 10 + 10).map((chapterId) => ({ chapterId })),
    })),
    joinedStudentGroups: [[]],
    studentGroupIds: classIds.slice(place * 6, place * 6 + 6),
  }),
);
const makeSummary = (syllabusId: string, studentGroupIds: string[], chapterId: string): ChapterSummary => ({
  chapterId,
  syllabusId,
  chapterProgresses: studentGroupIds.map((studentGroupId) => ({
    id: `${syllabusId}-${chapterId}-${studentGroupId}`,
    chapterId,
    syllabusId,
    studentGroupId,
    checkInDate: new Date(2024, 3, 1),
    checkOutDate: chapterId.endsWith('1') ? null : new Date(2024, 4, 1),
  })),
  chapterRated: false,
  homeworkIds: [],
  homeworkSummaries: [],
  assignmentIds: [],
  assignmentSummaries: [],
  extraContentIds: [],
  extraContentSummaries: [],
  newExtraContentIds: [],
});
const summaries = Object.fromEntries(
  syllabi.map(({ id, studentGroupIds }) => [
    id,
    Object.fromEntries(chapterIds.map((chapterId) => [chapterId, makeSummary(id, studentGroupIds, chapterId)])),
  ]),
);
const groups = Object.fromEntries(classIds.map((id) => [id, makeStudentGroup({ id })]));
const collections = { k1: { chapterDescriptions: chapterIds.map((id) => makeDescription({ id })) } };
const teacher = new User({ roles: ['teacher'] });

export const name = 'the cards of 60 classes with 40 planned chapters, against parsing their summaries';

export async function run(): Promise<{ measured: number; beside: number; limit: number }> {
  const text = JSON.stringify(summaries);
  const runs = range(60).map(() => ({
    parsed: timeOf(() => JSON.parse(text)),
    made: timeOf(() => getSortedSyllabusStudentGroups(syllabi, groups, collections, summaries, {}, teacher)),
  }));
  const beside = Math.min(...runs.map(({ parsed }) => parsed));
  return { measured: Math.min(...runs.map(({ made }) => made)), beside, limit: 4 };
}
