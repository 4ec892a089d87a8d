import { createSelector } from 'reselect';
import type { AppState } from '@/store/appReducer';
import type { Resource, ResourceSelector } from './Resource';

/** The resources as a list that stays the same while each of them does. */
export const selectAll = (selectors: readonly ResourceSelector[]): ((state: AppState) => Resource[]) =>
  createSelector([...selectors], (...resources: Resource[]) => resources);
