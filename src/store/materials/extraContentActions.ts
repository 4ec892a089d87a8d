import type { ExtraContentData } from '@/model/records/materials';
import type { Failed, InInterval } from '../payloads';

type Written = InInterval & { data: ExtraContentData };

export interface ExtraContentActions {
  CREATE_EXTRA_CONTENT_SUCCESS: Written;
  CREATE_EXTRA_CONTENT_ERROR: Failed;
  UPDATE_EXTRA_CONTENT_SUCCESS: Written;
  UPDATE_EXTRA_CONTENT_ERROR: Failed & { extraContentId: string };
  DELETE_EXTRA_CONTENT_SUCCESS: Written;
  DELETE_EXTRA_CONTENT_ERROR: InInterval & { data: Failed & { extraContent: ExtraContentData } };
  MARK_VIEW_EXTRA_CONTENT_REQUESTED: { extraContent: ExtraContentData };
  MARK_VIEW_EXTRA_CONTENT_SUCCESS: Written;
  MARK_VIEW_EXTRA_CONTENT_ERROR: Failed;
}
