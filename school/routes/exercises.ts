import { Hono } from 'hono';

import { withAddresses } from '../content/addresses';
import { type Env, notFound, readBody, reply, type School } from '../http';
import type { Exercise } from '../wire/chapters';

/** Searches over the exercises of the books. */
export const exercises = (school: School) => {
  const app = new Hono<Env>();

  const search = { chapter_ids: 'texts', collection_id: 'text?' } as const;

  /** Each exercise with the book and chapter that hold its pictures. */
  const places = () =>
    school.books.flatMap((book) =>
      book.chapters.flatMap((found) => [...found.exercises.values()].map((exercise) => ({ book, found, exercise }))),
    );
  type Place = ReturnType<typeof places>[number];
  const inChapters = (ids: string[]) => places().filter(({ found }) => ids.includes(found.chapter.id));
  const toRecord = ({ book, found, exercise }: Place): Exercise => withAddresses(book, found, exercise);

  app.post('/exercises-v2/search', async (c) => {
    const list = inChapters((await readBody(c, search)).chapter_ids);
    if (!c.req.query('include')) return reply(c, { results: list.map(toRecord) });
    return reply(c, {
      results: list.map(({ exercise, found: { chapter } }) => ({
        exercise_id: exercise.exercise_id,
        chapter_id: chapter.id,
        card: chapter.cards.find((card) => JSON.stringify(card).includes(exercise.exercise_id))?.id ?? null,
        exclusive: chapter.exclusive_exercises.some(({ exercise_id }) => exercise_id === exercise.exercise_id),
        is_authorial: exercise.is_authorial,
        origin: exercise.origin,
        questions: exercise.questions.map(({ question_id, type }) => ({ question_id, type })),
      })),
    });
  });

  /** Exercises that the caller wrote on the web. */
  app.post('/authorial-exercise/for-me', async (c) => {
    const { chapter_ids } = await readBody(c, search);
    const own = inChapters(chapter_ids).filter(({ exercise }) => exercise.author_id === c.get('caller').user.id);
    return reply(c, { results: own.map((place) => ({ ...toRecord(place), editability: 'editable' })) });
  });

  const find = (id: string): Exercise => {
    const place = places().find(({ exercise }) => exercise.exercise_id === id);
    if (!place) throw notFound();
    return toRecord(place);
  };
  app.get('/exercises-v2/:id', (c) => reply(c, find(c.req.param('id'))));
  app.get('/exercises-v2/:id/preview-from-item', (c) => reply(c, find(c.req.param('id'))));

  return app;
};
