/*
 * Loads the classmates of the user and writes changes to members. The three writes share one path
 * through `orFail`: dispatch that the request starts, send it, read the reply with
 * `memberAdapter`, then dispatch the result and return that action to the caller. A failed write
 * is dispatched and thrown, whereas a failed fetch of classmates is only dispatched.
 */
import { uniq } from 'es-toolkit';
import { platformUrl } from '@/common/addresses';
import { path } from '@/data/network/address';
import { memberAdapter, memberUpdateAdapter } from '@/model/adapters/memberAdapter';
import { listOf } from '@/model/adapters/readers';
import type { MemberUpdate } from '@/model/records/people';
import { schoolClassTagKind, yearTagKind } from '@/model/tags/tagKinds';
import type { AppAction } from '@/store/actionTable';
import type { AppState } from '@/store/appReducer';
import type { Deferred } from '@/store/deferredActions';
import { sharedInSession } from '@/store/sharedInSession';
import { ask } from './ask';

const readMembers = listOf(memberAdapter.fromRemote);

/**
 * Keeps the user's year and class tags, each once. With tag ids a, a and b, where a is a year and
 * b is of another kind, the result is just a. An id that the state has no tag for does not throw.
 */
const getYearAndClassTags = ({ tags, user }: AppState) =>
  uniq(user.tagIds).filter((id) => [yearTagKind, schoolClassTagKind].includes(tags[id]?.kindId ?? ''));

/** Fetches the classmates once in a session. */
export const fetchMyClassmates = sharedInSession<void>(async (dispatch, getState) => {
  const state = getState();
  // A failed fetch dispatches no classmates, so what lets a later call try again is this flag, not
  // the promise, which resolves either way.
  if (state.classmates.fetched) return;
  dispatch({ type: 'CLASSMATES_FETCH_REMOTE_REQUESTED' });
  try {
    const body = { filters: { roles: 'student', tags: getYearAndClassTags(state) } };
    const asked = { method: 'POST', body };
    const reply = await ask(state.user, `${platformUrl}/members/search`, asked, 2);
    dispatch({ type: 'CLASSMATES_FETCH_REMOTE_SUCCESS', classmates: readMembers(reply) });
  } catch (error) {
    // Not thrown again: callers must look in the state to learn that the fetch failed.
    dispatch({ type: 'CLASSMATES_FETCH_REMOTE_FAILED', error });
  }
});

/**
 * The actions that `orFail` may dispatch, which carry nothing but the error. A new kind of write
 * needs its failure listed here.
 */
type Failure = 'MEMBERSHIP_UPDATED_REQUESTED_FAILED' | 'MEMBERSHIP_CREATE_FAILED' | 'MEMBER_SCHOOL_UNITS_EDIT_FAILED';

/** Records a failure in the state, and passes it on to the caller. */
const orFail =
  (type: Failure, write: Deferred<Promise<AppAction>>): Deferred<Promise<AppAction>> =>
  async (dispatch, getState) => {
    try {
      // The `await` is needed: without it a rejected promise would leave the function without
      // passing through the `catch`.
      return await write(dispatch, getState);
    } catch (error) {
      dispatch({ type, error });
      throw error;
    }
  };

export const saveMembershipUpdate = (memberId: string, update: MemberUpdate, unitId?: string) =>
  orFail('MEMBERSHIP_UPDATED_REQUESTED_FAILED', async (dispatch, getState) => {
    // The same `params` go with the request and the success, so reducers can match both to one
    // unit. The failure action carries no unit.
    const params = { unitId };
    dispatch({ type: 'MEMBERSHIP_UPDATED_REQUESTED', params });
    const body = memberUpdateAdapter.toRemote(update);
    const reply = await ask(getState().user, platformUrl + path`/members/edit/${memberId}`, { method: 'PATCH', body });
    // The reply is read inside `orFail`, so one that the adapter can't read counts as a failed
    // update although the service has answered.
    return dispatch({ type: 'MEMBERSHIP_UPDATED_SUCCESS', membership: memberAdapter.fromRemote(reply), params });
  });

interface NewMember {
  fullName: string;
  roles: string[];
  tagIds: string[];
  email: string;
}

export const createPedagogicalMembership = ({ fullName, roles, tagIds, email }: NewMember) =>
  orFail('MEMBERSHIP_CREATE_FAILED', async (dispatch, getState) => {
    dispatch({ type: 'MEMBERSHIP_CREATE_REQUESTED' });
    // The service expects names in snake case, so the fields are renamed by hand here. A field
    // added to `NewMember` is not sent until it is added to this object as well.
    const body = { full_name: fullName, roles, tag_ids: tagIds, email };
    const reply = await ask(getState().user, `${platformUrl}/members`, { method: 'POST', body });
    return dispatch({ type: 'MEMBERSHIP_CREATE_SUCCESS', membership: memberAdapter.fromRemote(reply) });
  });

/**
 * Units and year are passed on unchecked, so their shape is up to the caller.
 */
export const editSchoolUnit = (memberId: string, schoolUnits: unknown, year: unknown) =>
  orFail('MEMBER_SCHOOL_UNITS_EDIT_FAILED', async (dispatch, getState) => {
    dispatch({ type: 'MEMBER_SCHOOL_UNITS_EDIT_REQUESTED' });
    const reply = await ask(getState().user, platformUrl + path`/members/${memberId}/edit-units`, {
      method: 'POST',
      body: { school_units: schoolUnits, year },
    });
    return dispatch({ type: 'MEMBER_SCHOOL_UNITS_EDIT_SUCCESS', membership: memberAdapter.fromRemote(reply) });
  });
