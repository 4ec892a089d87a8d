import { reuseEqual } from '@/common/changes';
import { keyById } from '@/common/keyById';
import type { TagData, TagKind } from '@/model/records/tags';
import type { AppAction } from '../actionTable';
import type { Failed, Nothing } from '../payloads';

export interface TagActions {
  FETCH_TAGS_REQUESTED: Nothing;
  FETCH_TAGS_SUCCESS: { data: TagData[] };
  FETCH_TAG_KINDS_SUCCESS: { data: TagKind[] };
  /** For each class a sorted list of the ids of its tags. */
  FETCH_TAG_COMBINATIONS_SUCCESS: { data: string[][] };
  FETCH_TAGS_ERROR: Failed;
}

const add = <T extends { id: string }>(held: Record<string, T>, received: T[]) =>
  reuseEqual(held, { ...held, ...keyById(received) });

const tags = (state: Record<string, TagData> = {}, action: AppAction) =>
  action.type === 'FETCH_TAGS_SUCCESS' ? add(state, action.data) : state;

const tagKinds = (state: Record<string, TagKind> = {}, action: AppAction) =>
  action.type === 'FETCH_TAG_KINDS_SUCCESS' ? add(state, action.data) : state;

const tagCombinations = (state: string[][] = [], action: AppAction) =>
  action.type === 'FETCH_TAG_COMBINATIONS_SUCCESS' ? action.data : state;

export const tagSlices = { tagCombinations, tagKinds, tags };
