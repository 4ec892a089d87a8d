import { randomUUID } from 'node:crypto';

import { Hono } from 'hono';

import { done, type Env, notFound, Refusal, readBody, reply, type School, staff, student } from '../http';
import { joinClass } from '../rules/classes';
import { keepUpload } from '../rules/files';
import { findUser, tokenRecord } from '../rules/members';

/** What people change about themselves. */
export const me = (school: School) => {
  const app = new Hono<Env>();
  const { state } = school;

  const findClass = (organizationId: string, isIt: (group: { id: string; tag_ids: string[] }) => boolean) => {
    const group = state.studentGroups.find((one) => one.organization_id === organizationId && isIt(one));
    if (!group) throw notFound();
    return group;
  };

  app.patch('/me/profile', async (c) => {
    const { user, membership } = c.get('caller');
    const body = await readBody(c, {
      email: 'text?',
      full_name: 'text?',
      password: 'text?',
      school_class_tag_id: 'text?',
      student_group_id: 'text?',
    });
    const other = body.email && findUser(state, body.email);
    const refused = {
      ...(body.email && !/^\S+@\S+\.\S+$/.test(body.email) && { email: 'E-mail inválido' }),
      ...(other && other.id !== user.id && { email: 'Este e-mail já está em uso' }),
      ...(body.full_name === '' && { full_name: 'Informe o seu nome' }),
      ...(body.password && body.password.length < 6 && { password: 'A senha precisa de pelo menos 6 caracteres' }),
    };
    if (Object.keys(refused).length) throw new Refusal(422, refused);
    const groupId = body.student_group_id;
    const classTagId = body.school_class_tag_id;
    const group =
      (groupId && findClass(membership.organization_id, (one) => one.id === groupId)) ||
      (classTagId && findClass(membership.organization_id, (one) => one.tag_ids.includes(classTagId)));
    Object.assign(user, {
      ...(body.email && { email: body.email }),
      ...(body.full_name && { full_name: body.full_name }),
      ...(body.password && { password: body.password }),
    });
    if (group) joinClass(school, membership, group);
    return reply(c, tokenRecord(state, membership));
  });

  app.patch('/me/password-reset', async (c) => {
    const { user, membership } = c.get('caller');
    user.password = (await readBody(c, { password: 'text' })).password;
    user.must_update_password = false;
    // The token changes: whoever knew the old password may still have the old one.
    membership.secret = randomUUID();
    return reply(c, tokenRecord(state, membership));
  });

  app.post('/me/family-contacts', async (c) => {
    const { membership } = c.get('caller');
    const { full_name, email } = await readBody(c, { full_name: 'text', email: 'text' });
    const isKnown = membership.family_contacts.some((contact) => contact.email === email);
    if (isKnown) throw new Refusal(409, { error: 'contact_exists' });
    membership.family_contacts.push({ full_name, email });
    return reply(c, membership.family_contacts);
  });

  app.put('/me/student-groups/:id/join', student, (c) => {
    const { membership } = c.get('caller');
    joinClass(
      school,
      membership,
      findClass(membership.organization_id, (one) => one.id === c.req.param('id')),
    );
    return done(c);
  });

  app.post('/me/profile-picture', async (c) => {
    const { user } = c.get('caller');
    user.picture = await keepUpload(c, state, 'picture');
    return reply(c, user.picture);
  });

  app.post('/homework-photos', async (c) => reply(c, { photo_uri: await keepUpload(c, state, 'picture') }));
  app.post('/extra-contents/attachments', async (c) => reply(c, { url: await keepUpload(c, state, 'file') }));
  app.post('/portfolio_posts/attachments', staff, async (c) => reply(c, { url: await keepUpload(c, state, 'file') }));

  return app;
};
