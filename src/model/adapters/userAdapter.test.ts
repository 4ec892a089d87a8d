import { User } from '@/model/models/User';
import type { Membership } from '@/model/records/people';
import { member, tag, tagKind, tokenRecord } from '../../../school/records/people';
import { memberAdapter } from './memberAdapter';
import { userAdapter } from './userAdapter';

const membership: Membership = {
  membershipId: tokenRecord.membership_id,
  token: '',
  organizationId: '1',
  organizationName: 'Escola do Rio',
  organizationFlags: {},
  accessibleProductIds: [],
};
const base = User.load({ token: 'Bearer old', name: 'Old', memberships: [membership], activeRole: 'teacher' });

test('a session replaces who the user is and keeps what its reply does not know', () => {
  expect(userAdapter.fromRemote(tokenRecord, base)).toMatchObject({
    token: `Bearer ${tokenRecord.access_token}`,
    name: 'Bia Teles',
    organizationCategory: 'demo',
    memberships: [membership],
    activeRole: 'teacher',
  });
});

test('a change of profile, which brings neither token nor tags, leaves the user signed in', () => {
  const { token_type: _type, access_token: _token, ...reply } = tokenRecord;
  const { _embedded: _tags, ...withoutTags } = tokenRecord._embedded.membership;
  const response = { ...reply, _embedded: { ...reply._embedded, membership: withoutTags } };
  const { user, tags, tagKinds } = userAdapter.userTagsAndTagKindsFromRemote(response, base);
  expect(user.token).toBe('Bearer old');
  expect([tags, tagKinds]).toEqual([[], []]);
});

test('each tag brings its kind, also when they share it', () => {
  const sent = { ...tag, _embedded: { tag_kind: tagKind } };
  const membershipWithTags = { ...tokenRecord._embedded.membership, _embedded: { tags: [sent, sent] } };
  const response = { ...tokenRecord, _embedded: { ...tokenRecord._embedded, membership: membershipWithTags } };
  expect(userAdapter.userTagsAndTagKindsFromRemote(response).tagKinds).toEqual([tagKind, tagKind]);
});

test('roles that the app does not know open nothing, but stay on the list of members', () => {
  const roles = ['librarian', 'teacher', 'constructor'];
  const membershipWithRoles = { ...tokenRecord._embedded.membership, roles };
  const response = { ...tokenRecord, _embedded: { ...tokenRecord._embedded, membership: membershipWithRoles } };
  expect(userAdapter.fromRemote(response).roles).toEqual(['teacher']);
  expect(memberAdapter.fromRemote({ ...member, roles }).roles).toEqual(roles);
});

test('a new password travels alone', () => {
  expect(JSON.stringify(userAdapter.toRemote({ password: 'nova senha' }))).toBe('{"password":"nova senha"}');
});
