import { changeEntry } from '@/common/changes';
import type { ExtraContentDraft } from '@/model/records/materials';
import type { AppAction } from '../actionTable';

/** A save without an answer: the school may have done it all the same. */
export interface UnansweredMaterial {
  /** In ms of the school's clock. */
  from: number;
  content: ExtraContentDraft;
}

/** A post as its form held it, when its teacher might not have come back. */
export interface OpenMaterial {
  draft: ExtraContentDraft;
  unanswered: UnansweredMaterial[];
}

/** By where the post was begun. */
export const openMaterials = (state: Record<string, OpenMaterial> = {}, action: AppAction) =>
  action.type === 'MATERIAL_KEPT' ? changeEntry(state, action.place, () => action.material) : state;
