import { ProfileViewScene } from '@/features/accounts/profile/ProfileViewScene';
import type { TabBodies } from '@/ui/contexts/TabsContext';

/** The home's tabs that other features draw. */
export const tabsConfig: TabBodies = {
  profile: ProfileViewScene,
};
