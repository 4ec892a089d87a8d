import { randomUUID } from 'node:crypto';

import { groupBy } from 'es-toolkit';
import { Hono } from 'hono';

import { instant } from '../dates';
import { type Caller, done, type Env, notFound, Refusal, readBody, reply, type School, staff } from '../http';
import { needStudent, reachesClass, syllabiFor } from '../rules/access';
import { readAttachments } from '../rules/attachments';
import { classOf } from '../rules/classes';
import { readRoles } from '../rules/members';
import type { StoredComment } from '../state/state';
import type { Comment, CommentThread, PortfolioPost } from '../wire/materials';

/** Comments on materials, and the portfolio posts about a student. */
export const conversations = (school: School) => {
  const app = new Hono<Env>();
  const { state } = school;

  const asComment = ({ syllabus_id, student_group_id, ...comment }: StoredComment): Comment => comment;

  const needSyllabus = (id: string, caller: Caller) => {
    if (!syllabiFor(school, caller).some((syllabus) => syllabus.id === id)) throw notFound();
  };

  app.get('/syllabi/:syllabus/resource-threads', (c) => {
    const caller = c.get('caller');
    const syllabus_id = c.req.param('syllabus');
    needSyllabus(syllabus_id, caller);
    const scope = c.req.query('resource_scope_id');
    const newest = Number(c.req.query('nr_comments') ?? Number.POSITIVE_INFINITY);
    const seen = state.comments.filter(
      (comment) =>
        comment.syllabus_id === syllabus_id &&
        (!scope || comment.resource_thread_scope_id === scope) &&
        reachesClass(caller, [comment.student_group_id]),
    );
    const threads = groupBy(seen, (comment) => `${comment.resource_thread_scope_id} ${comment.student_group_id}`);
    return reply(
      c,
      Object.values(threads).flatMap((comments): CommentThread[] => {
        const [first] = comments;
        if (!first) return [];
        return [
          {
            resource_thread: {
              syllabus_id,
              resource_thread_scope_id: first.resource_thread_scope_id,
              student_group_tag_ids:
                state.studentGroups.find((group) => group.id === first.student_group_id)?.tag_ids ?? [],
              student_group_id: first.student_group_id,
              organization_id: caller.membership.organization_id,
              thread_total_comments: comments.filter((comment) => !comment.deleted).length,
            },
            comments: comments
              .toSorted((a, b) => b.created_at.localeCompare(a.created_at))
              .slice(0, newest)
              .map(asComment),
          },
        ];
      }),
    );
  });

  const findComment = (id: string) => state.comments.find((comment) => comment.comment_id === id);

  const refuseOthers = (comment: StoredComment | undefined, { membership }: Caller) => {
    if (comment && comment.author_id !== membership.id) throw new Refusal(403, { error: 'comment_of_another_person' });
  };

  app.put('/syllabi/:syllabus/resource-threads/:scope/comments/:comment', async (c) => {
    const caller = c.get('caller');
    const { syllabus, scope, comment: id } = c.req.param();
    needSyllabus(syllabus, caller);
    const { text, student_group_id, student_group_tag_ids } = await readBody(c, {
      text: 'text',
      student_group_id: 'text?',
      student_group_tag_ids: 'texts?',
    });
    const group = classOf(state, { student_group_id, tag_ids: student_group_tag_ids });
    if (!group) throw new Refusal(400, { error: 'bad_field', field: 'student_group_id' });
    if (!reachesClass(caller, [group.id])) throw notFound();
    const old = findComment(id);
    refuseOthers(old, caller);
    const now = instant(school.now());
    const comment: StoredComment = {
      comment_id: id,
      resource_thread_scope_id: scope,
      author_id: caller.membership.id,
      author_name: caller.user.full_name,
      author_profile_picture_uri: caller.user.picture,
      text,
      created_at: old?.created_at ?? now,
      updated_at: now,
      deleted: false,
      syllabus_id: syllabus,
      student_group_id: group.id,
    };
    state.comments = [...state.comments.filter((one) => one !== old), comment];
    return reply(c, asComment(comment));
  });

  app.delete('/syllabi/:syllabus/resource-threads/:scope/comments/:comment', (c) => {
    const caller = c.get('caller');
    needSyllabus(c.req.param('syllabus'), caller);
    const comment = findComment(c.req.param('comment'));
    if (comment?.syllabus_id !== c.req.param('syllabus')) throw notFound();
    // Teachers may also take out the comments of others, but not those of another teacher.
    const isOfTeacher = syllabiFor(school, caller).some((syllabus) =>
      syllabus.teachers_membership_ids.includes(comment.author_id),
    );
    if (!caller.roles.includes('teacher') || isOfTeacher) refuseOthers(comment, caller);
    Object.assign(comment, { deleted: true, updated_at: instant(school.now()) });
    return done(c);
  });

  const postShape = {
    attachments: 'list',
    description: 'text?',
    happened_at: 'text',
    student_group_id: 'text?',
    student_membership_ids: 'texts',
    syllabus_ids: 'texts',
    title: 'text',
    visible_for_roles: 'texts',
  } as const;

  app.post('/portfolio_posts', staff, async (c) => {
    const { membership } = c.get('caller');
    const { attachments, visible_for_roles, ...body } = await readBody(c, postShape);
    const now = instant(school.now());
    const post: PortfolioPost = {
      ...body,
      id: randomUUID(),
      attachments: readAttachments(attachments),
      description: body.description ?? null,
      student_group_id: body.student_group_id ?? null,
      visible_for_roles: readRoles(visible_for_roles),
      organization_id: membership.organization_id,
      sender_membership_id: membership.id,
      created_at: now,
      updated_at: now,
      last_updater_membership_id: membership.id,
    };
    state.portfolioPosts.push(post);
    return reply(c, post);
  });

  /** A read, although it is a POST. */
  app.post('/portfolio_posts/:student', async (c) => {
    const { membership, roles } = c.get('caller');
    needStudent(c.get('caller'), c.req.param('student'));
    const { syllabus_ids } = await readBody(c, { syllabus_ids: 'texts' });
    return reply(
      c,
      state.portfolioPosts.filter(
        (post) =>
          post.organization_id === membership.organization_id &&
          post.student_membership_ids.includes(c.req.param('student')) &&
          (!syllabus_ids.length || post.syllabus_ids.some((id) => syllabus_ids.includes(id))) &&
          (post.sender_membership_id === membership.id || post.visible_for_roles.some((role) => roles.includes(role))),
      ),
    );
  });

  const findPost = (id: string, { membership }: Caller): PortfolioPost => {
    const found = state.portfolioPosts.find(
      (post) => post.id === id && post.organization_id === membership.organization_id,
    );
    if (!found) throw notFound();
    return found;
  };
  const update = (post: PortfolioPost, changes: object, { membership }: Caller) =>
    Object.assign(post, changes, { updated_at: instant(school.now()), last_updater_membership_id: membership.id });

  app.put('/portfolio_posts/update/:id', staff, async (c) => {
    const post = findPost(c.req.param('id'), c.get('caller'));
    const { attachments, visible_for_roles, ...body } = await readBody(c, postShape);
    const changes = {
      ...body,
      attachments: readAttachments(attachments),
      visible_for_roles: readRoles(visible_for_roles),
    };
    return reply(c, update(post, changes, c.get('caller')));
  });

  app.patch('/portfolio_posts/:id', staff, async (c) => {
    const post = findPost(c.req.param('id'), c.get('caller'));
    const { attachments, visible_for_roles, ...body } = await readBody(c, {
      attachments: 'list?',
      description: 'text?',
      happened_at: 'text?',
      student_membership_ids: 'texts?',
      title: 'text?',
      visible_for_roles: 'texts?',
    });
    const changes = {
      ...body,
      ...(attachments && { attachments: readAttachments(attachments) }),
      ...(visible_for_roles && { visible_for_roles: readRoles(visible_for_roles) }),
    };
    return reply(c, update(post, changes, c.get('caller')));
  });

  app.delete('/portfolio_posts/delete/:id', staff, (c) => {
    const gone = findPost(c.req.param('id'), c.get('caller'));
    state.portfolioPosts = state.portfolioPosts.filter((post) => post !== gone);
    return done(c);
  });

  return app;
};
