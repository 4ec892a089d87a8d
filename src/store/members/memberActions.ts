import type { Member } from '@/model/records/people';
import type { Failed, Nothing } from '../payloads';

type InUnit = { params: { unitId?: string } };
type One = { membership: Member };

export interface MemberActions {
  CLASSMATES_FETCH_REMOTE_REQUESTED: Nothing;
  CLASSMATES_FETCH_REMOTE_SUCCESS: { classmates: Member[] };
  CLASSMATES_FETCH_REMOTE_FAILED: Failed;

  MEMBERSHIP_UPDATED_REQUESTED: InUnit;
  MEMBERSHIP_UPDATED_SUCCESS: InUnit & One;
  MEMBERSHIP_UPDATED_REQUESTED_FAILED: Failed;
  MEMBERSHIP_CREATE_REQUESTED: Nothing;
  MEMBERSHIP_CREATE_SUCCESS: One;
  MEMBERSHIP_CREATE_FAILED: Failed;
  MEMBER_SCHOOL_UNITS_EDIT_REQUESTED: Nothing;
  MEMBER_SCHOOL_UNITS_EDIT_SUCCESS: One;
  MEMBER_SCHOOL_UNITS_EDIT_FAILED: Failed;
}
