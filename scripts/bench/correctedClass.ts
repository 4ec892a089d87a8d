import { range } from 'es-toolkit';
import { fetchActivityReport } from '@/actions/activities/activityReport';
import { device } from '@/platform/pretend/pretend';
import { createTestStore } from '@/store/fixtures';
import { openSchool } from '../../school/testing';

/** The report of an activity with 60 questions, all answered by a class of 40 and corrected. */
async function writeReport() {
  const school = openSchool();
  const { activities, answers, feedbacks } = school.state;
  const [feedback] = feedbacks;
  const activity = activities.find(({ id }) => id === feedback?.activity_id);
  const answer = answers.find((one) => one.activity_id === activity?.id && one.text_answer);
  const teacher = await school.as('caio');
  const { body } = await teacher.get(`/activities/${activity?.id}/report`);
  const places = range(2400).map((place) => ({
    student: `student${place % 40}`,
    exercise_id: `exercise${Math.floor(place / 40)}`,
  }));
  body._embedded.answers = places.map(({ student, ...place }) => ({ ...answer, ...place, member_id: student }));
  body._embedded.feedbacks = places.map(({ student, ...place }) => ({ ...feedback, ...place, student_id: student }));
  return { activityId: activity?.id ?? '', text: JSON.stringify(body) };
}

/** In ms. */
async function timeOf(work: () => unknown): Promise<number> {
  const from = performance.now();
  await work();
  return performance.now() - from;
}

export const name = 'taking in a report of 2,400 answers and corrections, against parsing it';

export async function run(): Promise<{ measured: number; beside: number; limit: number; aim: number }> {
  const { activityId, text } = await writeReport();
  device.school(async () => new Response(text, { headers: { 'Content-Type': 'application/json' } }));
  // Both take turns, and the shortest time of each counts: others use the machine, too.
  const runs: { parsed: number; taken: number }[] = [];
  for (const _ of range(20)) {
    const { dispatch } = createTestStore();
    runs.push({
      parsed: await timeOf(() => JSON.parse(text)),
      taken: await timeOf(() => dispatch(fetchActivityReport(activityId))),
    });
  }
  const beside = Math.min(...runs.map(({ parsed }) => parsed));
  return { measured: Math.min(...runs.map(({ taken }) => taken)), beside, limit: 20, aim: 10 };
}
