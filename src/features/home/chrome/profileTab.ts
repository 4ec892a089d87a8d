import type { HomeRouteTab } from './HomeRouteTab';
import { LoggedUserProfilePicture } from './LoggedUserProfilePicture';

export const profileTab = {
  key: 'profile',
  title: 'Perfil',
  customIconComponent: LoggedUserProfilePicture,
} as const satisfies HomeRouteTab;
