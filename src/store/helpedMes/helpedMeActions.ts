import type { HelpedMe } from '@/model/records/answer';
import type { Failed, Nothing } from '../payloads';

export interface HelpedMeActions {
  HELPED_MES_FOR_HOMEWORK_FETCH_SUCCESS: { homeworkId: string; helpedMes: HelpedMe[] };
  HELPED_MES_FOR_HOMEWORK_FETCH_FAILED: Failed;
  CREATE_HELPED_ME_SUCCESS: { helpedMe: HelpedMe };
  CREATE_HELPED_ME_FAILED: Failed;
  HELPED_ME_ALREADY_EXISTS: Nothing;
  DELETE_HELPED_ME_SUCCESS: { helpedMe: HelpedMe };
  DELETE_HELPED_ME_NOT_FOUND: { helpedMe: HelpedMe };
  DELETE_HELPED_ME_FAILED: Failed;
  HELPED_ME_SHOULD_NOT_EXIST: Nothing;
}
