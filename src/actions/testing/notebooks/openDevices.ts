import { requireRecord } from '@/common/invariant';
import { userAdapter } from '@/model/adapters/userAdapter';
import type { Role } from '@/model/records/people';
import { setStoredUserTagsAndTagKinds } from '@/store/persistence/storedUser';
import type { Line } from '../openLine';
import { TestDevice } from '../TestDevice';
import { questionIds } from './questions';

/**
 * Opens two devices that two students share, and puts one activity without answers into the school. For drafts of
 * homework, two teachers share the devices.
 */
export async function openDevices({ school }: Line, type = 'exam') {
  const { state } = school;
  const isForTeachers = type === 'drafts';
  const first = isForTeachers ? 'caio' : 'lia';
  const second = getColleague(school, first, isForTeachers ? 'teacher' : 'student');
  const people = await Promise.all([first, second].map((username) => school.as(username)));
  const exam = {
    ...state.activities[0],
    id: 'exam',
    type,
    exercise_ids: Object.keys(questionIds),
    assigned_students: people.map(({ id }) => id),
    start_date: '2026-05-01T07:00:00',
    end_date: '2036-05-01T07:00:00',
  };
  const empty = { answers: [], chapterAnswers: [], highlights: [], deliveries: [], files: {} };
  Object.assign(state, { ...empty, activities: [exam] });
  const [owner, colleague] = people.map(({ token }) => userAdapter.userTagsAndTagKindsFromRemote(token).user);
  if (!owner || !colleague) throw new Error('There are no two people');
  await setStoredUserTagsAndTagKinds(owner, [], []);
  return [await TestDevice.open(owner), await TestDevice.open(owner), colleague] as const;
}

function getColleague({ state }: Line['school'], username: string, role: Role): string {
  const others = state.memberships.filter(({ roles }) => roles.includes(role));
  const names = others.map(({ user_id }) => state.users.find(({ id }) => id === user_id)?.username);
  return requireRecord(
    names.find((name) => name && name !== username),
    `There is no other ${role}`,
  );
}
