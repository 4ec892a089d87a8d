/*
 * Feeds the study guide with steps and weeks whose fields are empty, null or unknown, and checks
 * that a student can still get in and out. The first table spoils one step of the plan through the
 * callback of openGuide; the second puts an altered week into the reply for the weekly reports.
 * Both tests end on the same check: leaving succeeds and the screen shows 'Início'.
 */
import '@/actions/testing/pretendAll';
import { openLine } from '@/actions/testing/openLine';
import type { StudyGuideReport, StudyPlanActivity } from '../../../school/wire/studyGuide';
import { openGuide } from './testing/openGuide';

/**
 * The labels by which a test finds the button of a step. The keys also limit which kinds the rows
 * of the first table may name.
 */
const steps = {
  watch_video: 'Ir para a lista de vídeos',
  vantel_exercise_list: 'Ir para lista com novos desafios',
  read_chapter: 'Ir para a primeira página do capítulo',
};
/**
 * Rows spread this complete video and replace one field, so that what the step shows can be traced
 * to that field.
 */
const video = { id: 'v', title: 'Gota', description: '', url: 'https://youtu.be/abcdefghijk', links: [] };

/** Each row ends with what the step shows: null where the step has gone from the plan. */
test.each<[string, keyof typeof steps, object, RegExp | null]>([
  ['no videos', 'watch_video', { video_options: [] }, /erro inesperado/],
  ['no list of videos', 'watch_video', { video_options: null }, /erro inesperado/],
  ['a script for a video', 'watch_video', { video_options: [{ ...video, url: 'javascript:alert(1)' }] }, /Gota.*Ops/],
  ['a video with nothing but an id', 'watch_video', { video_options: [{ id: 'v' }] }, /Concluir/],
  ['a title of 300 letters', 'watch_video', { video_options: [{ ...video, title: 'a'.repeat(300) }] }, /a{300}/],
  [
    'a film of Vimeo without files',
    'watch_video',
    { video_options: [{ ...video, url: 'https://player.vimeo.com/video/1', links: null }] },
    /Gota/,
  ],
  ['no exercises', 'vantel_exercise_list', { exercise_ids: [] }, /erro inesperado/],
  ['no lists of bundles', 'vantel_exercise_list', { exercise_bundle_etags: null, exercise_bundle_uris: null }, /./],
  ['an unknown kind', 'vantel_exercise_list', { type: 'dance' }, null],
  ['a syllabus that left', 'read_chapter', { syllabus_id: 'gone' }, null],
  ['no chapter', 'read_chapter', { chapter_id: null }, null],
])('a step with %s can be opened and left', async (_, kind, odd, words) => {
  const line = openLine();
  // The step is changed in place while the guide is being set up, so the plan that showPlan opens
  // already holds the odd value.
  const student = await openGuide(line, (findStep) => {
    Object.assign(findStep(kind), odd satisfies Partial<Record<keyof StudyPlanActivity, unknown>>);
  });
  await student.showPlan();
  // Counted while the plan is in view, since openStep moves on to another screen.
  const before = student.view().queryAllByLabelText(steps[kind]).length;
  if (words) {
    await student.openStep(steps[kind]);
    expect(student.look()).toMatch(words);
  } else {
    // One card with the chapter label is still expected after the spoiled step has gone, but none
    // with the label of the exercise list.
    expect(before).toBe(kind === 'read_chapter' ? 1 : 0);
  }
  expect([await student.leave(), student.look()]).toEqual([true, 'Início']);
});

test.each<[string, Partial<Record<keyof StudyGuideReport, unknown>>, RegExp]>([
  ['no metrics', { weekly_delivery_rate: null, weekly_grade_average: {} }, /---/],
  ['a level that is newer than the app', { weekly_grade_average: { level: 'superb', value: 0.5 } }, /50%/],
  [
    'a plan without days',
    { study_plan: { id: 'p', start_date: '', end_date: '', activities_by_week_day: null } },
    /Segunda|Relatório/,
  ],
  ['no days of its own', { week_start_date: null }, /Para gerarmos seu plano/],
])('a week with %s can be read and left', async (_, odd, words) => {
  const line = openLine();
  const ruan = await line.school.as('ruan');
  // The week is fetched before the fault is set on the same path, so the row's odd fields are laid
  // over an ordinary week.
  const [week] = (await ruan.get('/study-guide/weekly-reports-for-me')).body.results;
  // Status 200 makes the app take the altered week as a normal answer. It has to be in place
  // before openGuide.
  line.fault({ kind: 'refusal', status: 200, body: { results: [{ ...week, ...odd }] } }, '/weekly-reports-for-me');
  const student = await openGuide(line);
  expect(student.sees(words)).toBe(true);
  expect([await student.leave(), student.look()]).toEqual([true, 'Início']);
});
