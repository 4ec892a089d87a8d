import { changeEntry } from '@/common/changes';
import type { AttachmentInForm } from '@/model/attachments/attachmentsReducer';
import type { ExtraContentData, ExtraContentDraft } from '@/model/records/materials';
import type { AppAction } from '../actionTable';

/** A post as its form held it, when its teacher might not have come back, or has left it while it was sent. */
export interface OpenMaterial {
  draft: ExtraContentDraft;
  /** What the school held when the form began, or what has arrived there of a new post since. Absent in older files. */
  base?: ExtraContentData;
  /** With the files of photos that are still to be sent. Absent in older files. */
  entries?: readonly AttachmentInForm[];
  /** Its teacher wants the classes to have it: only an outcome, or an empty title, ends that. */
  isSent?: boolean;
}

/** By where the post was begun. */
export function openMaterials(state: Record<string, OpenMaterial> = {}, action: AppAction) {
  if (action.type !== 'MATERIAL_KEPT') return state;
  return changeEntry(state, action.place, () => action.material);
}
