import dayjs from 'dayjs';
import { Hono } from 'hono';

import { type Env, notFound, Refusal, readBody, reply, type School, student } from '../http';
import { withinDates } from '../rules/access';
import { planWeek, weekReport, weekReports } from '../rules/studyGuide';

/** How a student did in each week, and a plan to catch up. */
export const studyGuide = (school: School) => {
  const app = new Hono<Env>();
  const { state } = school;

  app.get('/study-guide/weekly-reports-for-me', student, (c) => {
    const within = withinDates(c.req.query('min_date'), c.req.query('max_date'));
    return reply(c, { results: weekReports(school, c.get('caller'), (week) => within(week.toISOString())) });
  });

  app.post('/study-guide/create-study-plan', student, async (c) => {
    const { start_date } = await readBody(c, { start_date: 'text', end_date: 'text' });
    const report = weekReport(school, c.get('caller'), dayjs(start_date));
    if (!report.is_possible_to_create_study_plan) throw new Refusal(422, { error: 'week_without_grades' });
    // Whoever asks again keeps the plan, with all that is marked.
    if (report.study_plan) return reply(c, report.study_plan);
    const plan = planWeek(school, c.get('caller'), report);
    state.studyPlans.push(plan);
    return reply(c, plan);
  });

  app.post('/study-guide/study-plan/:plan/activities/:activity/mark-as-done', student, (c) => {
    const me = c.get('caller').membership.id;
    const plan = state.studyPlans.find((one) => one.id === c.req.param('plan') && one.membership_id === me);
    const step = Object.values(plan?.activities_by_week_day ?? {})
      .flat()
      .find((one) => one.id === c.req.param('activity'));
    if (!step) throw notFound();
    step.is_marked_as_done = true;
    return reply(c, step);
  });

  return app;
};
