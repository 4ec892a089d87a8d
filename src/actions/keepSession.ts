import type { UserWithTags } from '@/model/records/people';
import type { Deferred } from '@/store/deferredActions';
import { setStoredUserTagsAndTagKinds } from '@/store/persistence/storedUser';
import { setupUser } from './userIdentification';

/** Keeps a session for the next start, and tells outside services, such as analytics, whose it is. */
export const keepSession =
  ({ user, tags, tagKinds }: UserWithTags): Deferred<Promise<void>> =>
  () => {
    const stored = setStoredUserTagsAndTagKinds(user, tags, tagKinds);
    setupUser(user, tags, tagKinds);
    return stored;
  };
