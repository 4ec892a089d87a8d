import { createResourceWrapper } from '../resources/createResourceWrapper';

export const getTagsResource = createResourceWrapper('tagsResource', {}, (state) => state.tagsResource);
export const getTagKindsResource = createResourceWrapper('tagKindsResource', {}, (state) => state.tagKindsResource);
