import type { ChapterHighlight } from '@/model/models/ChapterHighlight';
import type { User } from '@/model/models/User';

/** A highlight made on this device has no author until it comes back from the service. */
export function isMyHighlight({ authorId }: Pick<ChapterHighlight, 'authorId'>, user: Pick<User, 'membershipId'>) {
  return !authorId || authorId === user.membershipId;
}
