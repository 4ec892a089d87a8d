/*
 * Looks up member ids among the store's classmates and passes the records found to the row of
 * pictures.
 */
import { useMemo } from 'react';
import { ProfilePictures } from '@/kit/media/ProfilePictures';
import type { Member } from '@/model/records/people';
import { useAppSelector } from '@/store/hooks';

interface ClassmateProfilePicturesProps {
  memberIds: readonly string[];
  onPress(members: readonly Member[]): void;
}

/** The pictures of classmates. Whoever has left the class has none. */
export function ClassmateProfilePictures({ memberIds, onPress }: ClassmateProfilePicturesProps) {
  const classmates = useAppSelector((state) => state.classmates.objects);
  // An unknown id gives an empty array, which flatMap drops: three ids with one unknown give two
  // records, in the order of the ids.
  const members = useMemo(() => memberIds.flatMap((id) => classmates[id] ?? []), [classmates, memberIds]);
  return <ProfilePictures members={members} onPress={onPress} />;
}
