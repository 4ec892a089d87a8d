import { keyBy, pick } from 'es-toolkit';
import { changeEntry, changeItems, reuseEqual } from '@/common/changes';
import { basicResourceReducer, keyedResourceReducer } from '@/data/resources/state/resourceReducer';
import { type ResourceState, writeData } from '@/data/resources/state/resourceState';
import type { Member } from '@/model/records/people';
import type { AppAction } from '../actionTable';

type Members = Record<string, Member>;

const byId = (members: Member[]): Members => keyBy(members, ({ membershipId }) => membershipId);

interface Classmates {
  fetched: boolean;
  loading: boolean;
  error: boolean;
  objects: Members;
}

const noClassmates: Classmates = { fetched: false, loading: false, error: false, objects: {} };

function classmates(state = noClassmates, action: AppAction): Classmates {
  switch (action.type) {
    case 'CLASSMATES_FETCH_REMOTE_REQUESTED':
      return { ...noClassmates, fetched: state.fetched, loading: true };
    case 'CLASSMATES_FETCH_REMOTE_SUCCESS':
      return { ...noClassmates, fetched: true, objects: byId(action.classmates) };
    case 'CLASSMATES_FETCH_REMOTE_FAILED':
      return { ...noClassmates, error: true };
    default:
      return state;
  }
}

/** The teachers of the user's syllabi: each syllabus names its own. */
function teachers(state: Members = {}, action: AppAction): Members {
  if (action.type !== 'SYLLABIRESOURCE_FETCH_SUCCESS') return state;
  const received = action.data
    .flatMap((syllabus) => syllabus.teachers)
    .filter(({ roles }) => roles.includes('teacher'));
  return reuseEqual(state, { ...state, ...byId(received) });
}

type Students = Record<string, ResourceState<Member[]>>;

const unitOf = ({ unitId }: { unitId?: string }) => unitId || 'all';
const fetchedStudents = keyedResourceReducer('allStudentsResource', unitOf);

/** Keyed by school unit; under "all" those of the whole organisation. */
function allStudentsResource(state: Students = {}, action: AppAction): Students {
  if (action.type !== 'MEMBERSHIP_UPDATED_SUCCESS') return fetchedStudents(state, action);
  const { membership, params } = action;
  return changeEntry(state, unitOf(params), (students) => {
    if (!students) return students;
    return writeData(students, (members) =>
      changeItems(members, (member) =>
        member.membershipId === membership.membershipId
          ? { ...member, ...pick(membership, ['familyContacts', 'name']) }
          : member,
      ),
    );
  });
}

const fetchedStaff = basicResourceReducer('allTeachersAndCoordinatorsResource');

function allTeachersAndCoordinatorsResource(
  state: ResourceState<Members> = { status: 'initial', data: {} },
  action: AppAction,
): ResourceState<Members> {
  const change = (update: (members: Members) => Members) => writeData(state, update);
  switch (action.type) {
    case 'MEMBERSHIP_UPDATED_SUCCESS':
    case 'MEMBER_SCHOOL_UNITS_EDIT_SUCCESS': {
      const { membership } = action;
      return change((members) =>
        changeEntry(
          members,
          membership.membershipId,
          (member) => member && { ...member, ...pick(membership, ['name', 'roles', 'tagIds', 'isDeleted']) },
        ),
      );
    }
    case 'MEMBERSHIP_CREATE_SUCCESS':
      return change((members) => ({ ...members, [action.membership.membershipId]: action.membership }));
    default:
      return fetchedStaff(state, action);
  }
}

const noExport = { loading: false, error: false, success: false };

/** The web app exports invitations; here nothing does. */
const invitesExportStatus = (state = noExport) => state;

export const memberSlices = {
  allStudentsResource,
  allTeachersAndCoordinatorsResource,
  classmates,
  invitesExportStatus,
  teachers,
};
