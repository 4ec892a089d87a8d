import { Hono } from 'hono';

import { type Env, notFound, readBody, reply, type School } from '../http';
import type { Chapter, Exercise } from '../wire/chapters';

/** Searches over the exercises of the books. */
export const exercises = (school: School) => {
  const app = new Hono<Env>();

  const search = { chapter_ids: 'texts', collection_id: 'text?' } as const;

  const inChapters = (ids: string[]): { exercise: Exercise; chapter: Chapter }[] =>
    school.books
      .flatMap((book) => book.chapters)
      .filter(({ chapter }) => ids.includes(chapter.id))
      .flatMap(({ chapter, exercises: found }) => [...found.values()].map((exercise) => ({ exercise, chapter })));

  app.post('/exercises-v2/search', async (c) => {
    const found = inChapters((await readBody(c, search)).chapter_ids);
    if (!c.req.query('include')) return reply(c, { results: found.map(({ exercise }) => exercise) });
    return reply(c, {
      results: found.map(({ exercise, chapter }) => ({
        exercise_id: exercise.exercise_id,
        chapter_id: chapter.id,
        card: chapter.cards.find((card) => JSON.stringify(card).includes(exercise.exercise_id))?.id ?? null,
        exclusive: chapter.exclusive_exercises.includes(exercise),
        is_authorial: exercise.is_authorial,
        origin: exercise.origin,
        questions: exercise.questions.map(({ question_id, type }) => ({ question_id, type })),
      })),
    });
  });

  // Exercises that teachers write are made on the web only, and this school has none.
  app.post('/authorial-exercise/for-me', async (c) => {
    await readBody(c, search);
    return reply(c, { results: [] });
  });

  const find = (id: string): Exercise => {
    const found = school.exercises.get(id);
    if (!found) throw notFound();
    return found;
  };
  app.get('/exercises-v2/:id', (c) => reply(c, find(c.req.param('id'))));
  app.get('/exercises-v2/:id/preview-from-item', (c) => reply(c, find(c.req.param('id'))));

  return app;
};
