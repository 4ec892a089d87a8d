import { Hono } from 'hono';

import { hexId } from '../content/ids';
import { instant } from '../dates';
import { type Caller, done, type Env, notFound, Refusal, readBody, reply, type School, staff } from '../http';
import { activitiesFor, isStudent, reachesClass, syllabiFor, withinDates } from '../rules/access';
import { extraContentsFor } from '../rules/materials';
import type { StoredSyllabus } from '../state/state';
import type { BinaryRating, ChapterProgress, ChapterSummary } from '../wire/syllabi';

/** How far each class is in its chapters, and what people think of them. */
export const progress = (school: School) => {
  const app = new Hono<Env>();
  const { state } = school;

  const summaries = (caller: Caller, syllabi: StoredSyllabus[], within: (start: string | null) => boolean) => {
    const me = caller.membership.id;
    const activities = activitiesFor(school, caller).filter((activity) => within(activity.start_date));
    const materials = extraContentsFor(school, caller).filter((material) => within(material.created_at));
    return syllabi.flatMap((syllabus) =>
      syllabus.periods
        .flatMap((period) => period.chapter_plans)
        .map(({ chapter_id }): ChapterSummary => {
          const given = activities.filter(
            (activity) => activity.syllabus_id === syllabus.id && activity.chapter_ids.includes(chapter_id),
          );
          const assignments = given.filter((activity) => activity.type === 'assignment');
          const homework = given.filter((activity) => activity.type === 'homework');
          const extra = materials.filter(
            (material) => material.syllabus_id === syllabus.id && material.chapter_id === chapter_id,
          );
          const summary = ({ id, tag_ids, student_group_id }: (typeof given)[number]) => ({
            id,
            tag_ids,
            student_group_id: student_group_id ?? '',
          });
          return {
            chapter_id,
            syllabus_id: syllabus.id,
            chapter_progress: state.chapterProgress.filter(
              (one) =>
                one.syllabus_id === syllabus.id &&
                one.chapter_id === chapter_id &&
                reachesClass(caller, [one.student_group_id]),
            ),
            extra_content_ids: extra.map((material) => material.id),
            assignment_ids: assignments.map((activity) => activity.id),
            homework_ids: homework.map((activity) => activity.id),
            new_extra_content_ids: extra
              .filter((material) => isStudent(caller) && !material.viewers_membership_ids.includes(me))
              .map((material) => material.id),
            chapter_rated: state.chapterRatings.some(
              (one) => one.membership_id === me && one.syllabus_id === syllabus.id && one.chapter_id === chapter_id,
            ),
            extra_content_summaries: extra.map(({ id, student_group_ids }) => ({ id, tag_ids: [], student_group_ids })),
            assignment_summaries: assignments.map(summary),
            homework_summaries: homework.map(summary),
          };
        }),
    );
  };

  app.get('/chapters/summaries-for-me', (c) => {
    const [from, to] = [c.req.query('min_date'), c.req.query('max_date')];
    const within = withinDates(from, to);
    const ids = state.intervals
      .filter((interval) => !from || !to || (interval.start_date < to && interval.end_date > from))
      .flatMap((interval) => interval.syllabus_ids);
    const syllabi = syllabiFor(school, c.get('caller')).filter((syllabus) => ids.includes(syllabus.id));
    return reply(c, summaries(c.get('caller'), syllabi, within));
  });

  app.get('/syllabi/:id/chapter-summaries', (c) => {
    const syllabi = syllabiFor(school, c.get('caller')).filter((syllabus) => syllabus.id === c.req.param('id'));
    return reply(
      c,
      summaries(c.get('caller'), syllabi, () => true),
    );
  });

  type Place = { chapter_id: string; syllabus_id: string; student_group_id: string };

  const progressOf = (place: Place): ChapterProgress => {
    const found = state.chapterProgress.find(
      (one) =>
        one.chapter_id === place.chapter_id &&
        one.syllabus_id === place.syllabus_id &&
        one.student_group_id === place.student_group_id,
    );
    if (found) return found;
    const group = state.studentGroups.find((one) => one.id === place.student_group_id);
    if (!group) throw notFound();
    const created: ChapterProgress = {
      id: hexId('progress', ...Object.values(place)),
      ...place,
      tag_ids: group.tag_ids,
      check_in_date: null,
      check_out_date: null,
    };
    state.chapterProgress.push(created);
    return created;
  };

  const bulkShape = { chapter_id: 'text', syllabus_id: 'text', student_group_ids: 'texts' } as const;
  type Bulk = { chapter_id: string; syllabus_id: string; student_group_ids: string[] };
  const places = ({ student_group_ids, chapter_id, syllabus_id }: Bulk): Place[] =>
    student_group_ids.map((student_group_id) => ({ chapter_id, syllabus_id, student_group_id }));

  const checkIn = (one: ChapterProgress) =>
    Object.assign(one, { check_in_date: instant(school.now()), check_out_date: null });
  const checkOut = (one: ChapterProgress) => Object.assign(one, { check_out_date: instant(school.now()) });

  app.post('/chapters/progress/bulk-upsert/checkin', staff, async (c) =>
    reply(
      c,
      places(await readBody(c, bulkShape))
        .map(progressOf)
        .map(checkIn),
    ),
  );
  app.post('/chapters/progress/bulk-upsert/checkout', staff, async (c) =>
    reply(
      c,
      places(await readBody(c, bulkShape))
        .map(progressOf)
        .map(checkOut),
    ),
  );
  app.post('/chapters/progress/bulk-upsert/not_started', staff, async (c) => {
    const gone = places(await readBody(c, bulkShape)).map(progressOf);
    state.chapterProgress = state.chapterProgress.filter((one) => !gone.includes(one));
    return done(c);
  });

  app.post('/chapters/progress', staff, async (c) =>
    reply(c, progressOf(await readBody(c, { chapter_id: 'text', syllabus_id: 'text', student_group_id: 'text' }))),
  );

  const findProgress = (id: string): ChapterProgress => {
    const found = state.chapterProgress.find((one) => one.id === id);
    if (!found) throw notFound();
    return found;
  };
  app.post('/chapters/progress/:id/check_in', staff, (c) => reply(c, checkIn(findProgress(c.req.param('id')))));
  app.post('/chapters/progress/:id/check_out', staff, (c) => reply(c, checkOut(findProgress(c.req.param('id')))));
  app.delete('/chapters/progress/:id', staff, (c) => {
    const gone = findProgress(c.req.param('id'));
    state.chapterProgress = state.chapterProgress.filter((one) => one !== gone);
    return done(c);
  });

  app.get('/chapter-ratings/for-me', staff, (c) =>
    reply(
      c,
      state.chapterRatings.filter((rating) => rating.membership_id === c.get('caller').membership.id),
    ),
  );

  app.put('/collection/:collection/chapter/:chapter/chapter-rating', staff, async (c) => {
    const body = await readBody(c, {
      comment: 'text?',
      syllabus_id: 'text',
      rating: 'number?',
      likes: 'texts?',
      dislikes: 'texts?',
    });
    const rating = {
      chapter_id: c.req.param('chapter'),
      collection_id: c.req.param('collection'),
      syllabus_id: body.syllabus_id,
      comment: body.comment ?? '',
      rating: body.rating ?? null,
      ...(body.likes && { likes: body.likes }),
      ...(body.dislikes && { dislikes: body.dislikes }),
      membership_id: c.get('caller').membership.id,
    };
    state.chapterRatings = [
      ...state.chapterRatings.filter(
        (one) => one.membership_id !== rating.membership_id || one.chapter_id !== rating.chapter_id,
      ),
      rating,
    ];
    return reply(c, rating);
  });

  app.get('/binary-ratings/for-me', (c) => {
    const since = c.req.query('last_updated_at') ?? '';
    return reply(
      c,
      state.binaryRatings.filter(
        (rating) => rating.membership_id === c.get('caller').membership.id && rating.updated_at > since,
      ),
    );
  });

  app.put('/binary-ratings', async (c) => {
    const { rating, type, key } = await readBody(c, { rating: 'flag', type: 'text', key: 'text' });
    if (type !== 'solution_rating' && type !== 'video_rating') {
      throw new Refusal(400, { error: 'bad_field', field: 'type' });
    }
    const membership_id = c.get('caller').membership.id;
    const old = state.binaryRatings.find(
      (one) => one.membership_id === membership_id && one.type === type && one.key === key,
    );
    const now = instant(school.now());
    const saved: BinaryRating = { type, key, rating, created_at: old?.created_at ?? now, updated_at: now };
    state.binaryRatings = [...state.binaryRatings.filter((one) => one !== old), { ...saved, membership_id }];
    return reply(c, saved);
  });

  return app;
};
