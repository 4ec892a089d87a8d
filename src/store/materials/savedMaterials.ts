import { findMark } from '@/model/materials/materialSteps';
import type { AppState } from '../appReducer';
import type { SavedSteps } from '../writes/steps';

type SavedMaterial = SavedSteps<'material'>;

/** What this device remembers of saved posts, until no late request can arrive any more. */
export const getSavedMaterials = ({ writes }: Pick<AppState, 'writes'>): SavedMaterial[] =>
  Object.values(writes).flatMap(({ saved }) => (saved?.kind === 'material' ? [saved as SavedMaterial] : []));

export const getMark = ({ presses }: SavedMaterial) => findMark(presses.flatMap(({ steps }) => steps));

/** Finds a post by either of its ids: that of the school, or that of this device. */
export const findSavedMaterial = (saved: readonly SavedMaterial[], id: string) =>
  saved.find((one) => one.id === id || getMark(one)?.id === id);
