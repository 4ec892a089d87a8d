/*
 * Describes how members, classes, tags, invites and login codes are requested and read. Apart from
 * `students`, each entry is a plain request with a `transform`. The students depend on the
 * syllabi: `getClasses` takes the class ids from them, `fetchStudents` sends these ids, and the
 * getter leaves in `fits` a check on the list it returns. `holdsFor` later runs that check to tell
 * whether newer syllabi still lead to the same classes.
 */
import { isEqual, keyBy } from 'es-toolkit';
import { platformUrl, vantelIdApiUrl } from '@/common/addresses';
import { keyById } from '@/common/keyById';
import { path, query } from '@/data/network/address';
import { classroomAdapter } from '@/model/adapters/classroomAdapter';
import { inviteAdapter } from '@/model/adapters/inviteAdapter';
import { loginQrCodeDataAdapter } from '@/model/adapters/loginQrCodeDataAdapter';
import { memberAdapter } from '@/model/adapters/memberAdapter';
import { fields, listOf } from '@/model/adapters/readers';
import { studentGroupAdapter } from '@/model/adapters/studentGroupAdapter';
import { tagAdapter, tagKindAdapter } from '@/model/adapters/tagAdapter';
import type { User } from '@/model/models/User';
import type { Syllabus } from '@/model/records/syllabus';
import { filterByPredominantRole } from '@/model/syllabi/filters';
import type { ResourceConfigs } from '../Resource';
import { xhrGetter } from '../xhrGetter';
import { day, hour } from './maxAges';

const readMembers = listOf(memberAdapter.fromRemote);
const readStudentGroups = listOf(studentGroupAdapter.fromRemote);

/**
 * Both tag resources use one address. `embed` names the part that is wanted, and their transforms
 * read it from under `_embedded`.
 */
const tagCombinationsUrl = ({ organizationId }: User, embed: string) =>
  vantelIdApiUrl + path`/public/organizations/${organizationId}/tag_combinations` + query({ embed });

/** The classes of the user's own syllabi: the list may have those of the whole school. */
const getClasses = (syllabi: Syllabus[], user: User) =>
  new Set(filterByPredominantRole(syllabi, user).flatMap(({ studentGroupIds }) => studentGroupIds));

/** The students of all classes that the user teaches or coordinates. */
const fetchStudents = xhrGetter({
  url: () => `${platformUrl}/members/search`,
  // Without the active role: it might hide classes from a coordinator who acts as a teacher.
  headers: ({ token }) => ({ Accept: 'application/json', Authorization: token ?? '' }),
  // The Set is spread into an array because JSON would turn a Set into an empty object. It also
  // drops repeats: a class that belongs to two syllabi is sent once.
  body: (syllabi: Syllabus[], user) => ({
    filters: { roles: 'student', student_group_ids: [...getClasses(syllabi, user)] },
  }),
  retries: 2,
  transform: readMembers,
});

/** Whether each list of students that was fetched in this run has the classes of these syllabi. */
const fits = new WeakMap<object, (syllabi: Syllabus[]) => boolean>();

export const people = {
  tagsResource: {
    maxAge: day,
    getter: xhrGetter({
      url: (_, user) => tagCombinationsUrl(user, 'tags'),
      retries: 2,
      transform: (reply) => keyById(fields(reply)('_embedded.tags', listOf(tagAdapter.fromRemote))),
    }),
  },
  tagKindsResource: {
    maxAge: day,
    getter: xhrGetter({
      url: (_, user) => tagCombinationsUrl(user, 'tag_kinds'),
      transform: (reply) => keyById(fields(reply)('_embedded.tag_kinds', listOf(tagKindAdapter.fromRemote))),
    }),
  },
  availableStudentGroupsResource: {
    maxAge: hour,
    getter: xhrGetter({
      url: () => `${platformUrl}/student_groups/available_for_student`,
      transform: readStudentGroups,
    }),
  },
  signupAvailableStudentGroupsResource: {
    maxAge: hour,
    getter: xhrGetter({
      url: () => `${platformUrl}/student_groups/signup_available_for_student`,
      transform: readStudentGroups,
    }),
  },
  joinedStudentGroupsResource: {
    maxAge: hour,
    getter: xhrGetter({ url: () => `${vantelIdApiUrl}/public/member/student-groups`, transform: readStudentGroups }),
  },
  organizationStudentGroupsResource: {
    maxAge: hour,
    getter: xhrGetter({ url: () => `${platformUrl}/student_groups`, transform: readStudentGroups }),
  },
  classroomsResource: {
    maxAge: hour,
    getter: xhrGetter({
      // Only the calendar year of the interval is sent, so two intervals of the same year ask for
      // the same classrooms.
      url: ({ syllabusInterval }) =>
        `${platformUrl}/classrooms${query({ calendar_year: syllabusInterval.calendarYear })}`,
      transform: (reply) => fields(reply)('results', listOf(classroomAdapter.fromRemote)),
    }),
  },
  students: {
    maxAge: day,
    // The third argument has the data of the one dependency, the syllabi.
    async getter(user, _, [syllabi]) {
      // Kept in the closure below, as the classes that later syllabi are compared with.
      const classes = getClasses(syllabi as Syllabus[], user);
      // The syllabi are passed where other getters have their params, and so reach `body` as its
      // first argument.
      const students = await fetchStudents(user, syllabi as Syllabus[]);
      // The key is the array itself, so the check can go when the list is no longer held. A copy
      // of the list, such as one read back from storage, has no entry, and `holdsFor` then returns
      // undefined. `isEqual` compares the content of the sets, so the same classes in another
      // order still fit.
      fits.set(students, (latest) => isEqual(getClasses(latest, user), classes));
      return students;
    },
    // Without `holdsFor`, each fetch of the syllabi would make the list of students old.
    holdsFor: (students, [syllabi]) => fits.get(students)?.(syllabi as Syllabus[]),
  },
  allStudentsResource: {
    maxAge: day,
    getter: xhrGetter({
      url: () => `${platformUrl}/members/search`,
      // Spreading an undefined `unitId` adds nothing, and the filter is then by role alone. With
      // 'u1' it also has `unit_ids: ['u1']`.
      body: ({ unitId }) => ({ filters: { roles: 'student', ...(unitId && { unit_ids: [unitId] }) } }),
      transform: readMembers,
    }),
  },
  studentsFromPastYearResource: {
    maxAge: day,
    getter: xhrGetter({
      url: ({ year }) => `${platformUrl}/members/students${query({ year })}`,
      transform: readMembers,
    }),
  },
  allTeachersAndCoordinatorsResource: {
    maxAge: day,
    getter: xhrGetter({
      // Inactive and deleted members are asked for too, so a member found in this record need not
      // be an active one.
      url: () => `${platformUrl}/members/search?include_inactive=true&include_deleted=true`,
      body: () => ({ filters: { roles: { $in: ['teacher', 'coordinator'] } } }),
      retries: 2,
      // Becomes a record by membership id. If an id came twice, `keyBy` would keep the later
      // member.
      transform: (reply) => keyBy(readMembers(reply), ({ membershipId }) => membershipId),
    }),
  },
  inviteResource: {
    maxAge: hour,
    getter: xhrGetter({ url: () => `${platformUrl}/invites`, transform: listOf(inviteAdapter.fromRemote) }),
  },
  loginQrCodeDataResourceByStudentGroupId: {
    maxAge: hour,
    getter: xhrGetter({
      url: ({ studentGroupId }) => platformUrl + path`/login_qrcodes/list_for_student_group/${studentGroupId}`,
      transform: loginQrCodeDataAdapter.fromRemote,
    }),
  },
} satisfies ResourceConfigs;
