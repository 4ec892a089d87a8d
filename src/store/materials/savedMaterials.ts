import { findMark } from '@/model/materials/materialSteps';
import type { AppState } from '../appReducer';
import type { SavedSteps } from '../writes/steps';

type SavedMaterial = SavedSteps<'material'>;

/** The posts that were saved within the last minutes. */
export const getSavedMaterials = ({ writes }: Pick<AppState, 'writes'>): SavedMaterial[] =>
  Object.values(writes).flatMap(({ saved }) => (saved?.kind === 'material' ? [saved as SavedMaterial] : []));

export const getMark = ({ presses }: SavedMaterial) => findMark(presses.flatMap(({ steps }) => steps));

/** By the id that the school or the device has given. */
export const findSavedMaterial = (saved: readonly SavedMaterial[], id: string) =>
  saved.find((one) => one.id === id || getMark(one)?.id === id);
