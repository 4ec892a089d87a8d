import { ProfilePicture } from '@/kit/media/ProfilePicture';
import { useAppSelector } from '@/store/hooks';

/** Follows the signed-in user: a new picture shows at once. */
export function LoggedUserProfilePicture({ size, borderWidth }: { size: number; borderWidth?: number }) {
  const name = useAppSelector(({ user }) => user.name);
  const pictureURI = useAppSelector(({ user }) => user.profilePictureURI);
  return <ProfilePicture memberName={name} pictureURI={pictureURI} pictureSize={size} borderWidth={borderWidth} />;
}
