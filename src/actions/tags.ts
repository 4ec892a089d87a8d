import { vantelIdApiUrl } from '@/common/addresses';
import { path } from '@/data/network/address';
import { fields, listOf, text } from '@/model/adapters/readers';
import { tagAdapter, tagKindAdapter } from '@/model/adapters/tagAdapter';
import type { TagData, TagKind } from '@/model/records/tags';
import { sharedInSession } from '@/store/sharedInSession';
import { ask } from './ask';

type Tags = [tags: TagData[], tagKinds: TagKind[], combinations: string[][]];

/** Fetches the tags of the organisation. Resolves with undefined after a failure, so that its callers go on. */
export const fetchTags = sharedInSession<Tags | undefined>(async (dispatch, getState) => {
  dispatch({ type: 'FETCH_TAGS_REQUESTED' });
  try {
    const { user } = getState();
    const address = path`/public/organizations/${user.organizationId}/tag_combinations`;
    const reply = await ask(user, `${vantelIdApiUrl}${address}?embed=tags,tag_kinds`);
    const read = fields(reply);
    const tags = read('_embedded.tags', listOf(tagAdapter.fromRemote));
    const tagKinds = read('_embedded.tag_kinds', listOf(tagKindAdapter.fromRemote));
    const combinations = read('results', listOf(listOf(text)))
      .filter((ids) => ids.length > 0)
      .map((ids) => ids.sort());
    dispatch({ type: 'FETCH_TAGS_SUCCESS', data: tags });
    dispatch({ type: 'FETCH_TAG_KINDS_SUCCESS', data: tagKinds });
    dispatch({ type: 'FETCH_TAG_COMBINATIONS_SUCCESS', data: combinations });
    return [tags, tagKinds, combinations];
  } catch (error) {
    dispatch({ type: 'FETCH_TAGS_ERROR', error });
    return undefined;
  }
});
