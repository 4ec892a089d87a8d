import { Hono } from 'hono';

import { done, type Env, readBody, readJson, reply, type School, signedIn } from '../http';

/** The user-data service: which tips a person has seen. */
export const userData = (school: School) => {
  const app = new Hono<Env>();
  const { seenTips } = school.state;
  app.use(signedIn(school));
  const key = (membershipId: string, tip: string) => `${membershipId} ${tip}`;
  app.get('/my-data/:tip', (c) => reply(c, seenTips[key(c.get('caller').membership.id, c.req.param('tip'))] ?? null));
  app.post('/my-data/:tip', async (c) => {
    seenTips[key(c.get('caller').membership.id, c.req.param('tip'))] = await readJson(c);
    return done(c);
  });
  return app;
};

/** The service that takes reports of mistakes in a chapter. */
export const contentReports = (school: School) => {
  const app = new Hono<Env>();
  app.use(signedIn(school));
  app.post('/report-content', async (c) => {
    await readBody(c, { learning_object_id: 'text', report: 'text', version_id: 'text?', chapter_title: 'text?' });
    return reply(c, {});
  });
  return app;
};
