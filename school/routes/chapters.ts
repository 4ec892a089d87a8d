import dayjs from 'dayjs';
import { type Context, Hono } from 'hono';

import { withAddresses } from '../content/addresses';
import { type Book, type BookChapter, readChapterCodes } from '../content/books';
import { exerciseBundle } from '../content/bundles';
import { localDate } from '../dates';
import { done, type Env, notFound, Refusal, readBody, reply, type School } from '../http';
import { syllabiFor } from '../rules/access';
import { driveAddress, needDriveToken } from '../rules/drive';

/** Books and chapters as the platform knows them; their files lie on the delivery network. */
export const chapters = (school: School) => {
  const app = new Hono<Env>();
  const { books } = school;

  app.get('/collections', (c) => {
    const year = school.now().getFullYear();
    const collections = books.map((book) => ({
      id: book.id,
      display_name: book.title,
      year,
      chapter_info: Object.fromEntries(book.chapters.map(({ chapter }) => [chapter.id, {}])),
    }));
    const etag = `"${books.flatMap((book) => book.chapters.map(({ chapter }) => chapter.version_id.slice(0, 4))).join('')}"`;
    if (c.req.header('If-None-Match') === etag) return c.body(null, 304, { ETag: etag });
    return reply(c, collections, { ETag: etag });
  });

  const find = (id: string): { book: Book; found: BookChapter } => {
    for (const book of books) {
      const found = book.chapters.find(({ chapter }) => chapter.id === id);
      if (found) return { book, found };
    }
    throw notFound();
  };

  app.get('/preview/learning-objects/:id', (c) => {
    const { book, found } = find(c.req.param('id'));
    return reply(c, withAddresses(book, found, found.chapter));
  });
  app.get('/preview/learning-objects/:id/versions/:version', (c) => {
    const { book, found } = find(c.req.param('id'));
    const edition = [found.chapter, ...found.earlier].find((one) => one.version_id === c.req.param('version'));
    if (!edition) throw notFound();
    return reply(c, withAddresses(book, found, edition));
  });

  /** Where each solution lies. The two headers let a device keep the reply for one member. */
  const solutions = (c: Context) => {
    const { exercises } = find(c.req.param('id') ?? '').found;
    const addresses = [...exercises.values()].map((one) => [one.exercise_id, exerciseBundle(one, true).uris] as const);
    return reply(
      c,
      { solution_by_exercise_id: Object.fromEntries(addresses) },
      { Vary: 'X-User-Membership-Id', 'X-User-Membership-Id': c.req.header('X-User-Membership-Id') ?? '' },
    );
  };
  app.get('/syllabi/:syllabus/chapters/:id/exercise-solutions', solutions);
  app.get('/collection/:collection/chapters/:id/exercise-solutions', solutions);

  app.get('/chapter-codes', (c) => reply(c, readChapterCodes(books)));

  /** What a device fetches on its own: the chapters that the student's classes are working on. */
  app.get('/chapters/mandatory_download', (c) => {
    const now = school.now();
    const soon = localDate(dayjs(now).add(30, 'day').toDate());
    const today = localDate(now);
    return reply(c, [
      ...new Set(
        syllabiFor(school, c.get('caller'))
          .flatMap((syllabus) => syllabus.periods.flatMap((period) => period.chapter_plans))
          .filter(({ expected_checkout_date: day }) => day && day >= today && day <= soon)
          .map((plan) => plan.chapter_id),
      ),
    ]);
  });

  app.get('/bncc-skills', (c) => {
    const ids = c.req.query('ids');
    const asked: unknown = ids ? JSON.parse(ids) : null;
    if (asked !== null && !Array.isArray(asked)) throw new Refusal(400, { error: 'bad_field', field: 'ids' });
    return reply(
      c,
      school.skills.filter((skill) => !asked || asked.includes(skill.id)),
    );
  });

  app.get('/youtube-video-info', (c) => {
    const asked = c.req.query('video_url')?.replace(`${new URL(c.req.url).origin}/`, 'school://');
    const cells = books
      .flatMap((book) => book.chapters)
      .flatMap(({ chapter }) => chapter.cards)
      .flatMap((card) => card.boxes)
      .flatMap((box) => box.cells);
    const found = cells.find((cell) => cell.type === 'VideoCell' && cell.video_uri === asked);
    if (!found) throw notFound();
    const { id, video_uri, title, channel_title, description, duration } = found;
    return reply(c, { id, uri: video_uri, title, channel_title, description, duration, thumbnail: null });
  });

  app.post('/collection-credits/search', async (c) => {
    const { credit_ids } = await readBody(c, { credit_ids: 'texts' });
    return reply(
      c,
      books.flatMap((book) => book.credits).filter((credit) => credit_ids.includes(credit.id)),
    );
  });

  app.post('/syllabi/:syllabus/chapters/:id/export', (c) => {
    needDriveToken(c);
    return reply(c, driveAddress(find(c.req.param('id')).found.chapter.id));
  });

  app.put('/chapters/downloaded', async (c) => {
    await readBody(c, { collection_id: 'text', chapter_ids: 'texts' });
    return done(c);
  });

  return app;
};
