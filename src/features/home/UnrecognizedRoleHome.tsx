import { OtherFeatureBody } from '@/ui/OtherFeatureBody';
import { HomeChrome } from './chrome/HomeChrome';
import type { HomeProps, HomeRouteTab } from './chrome/HomeRouteTab';

const tabs: HomeRouteTab<'profile'>[] = [{ key: 'profile', title: 'Perfil' }];

/** For members to whom the organisation has given no role that the app knows. */
export const UnrecognizedRoleHome = ({ navigator }: HomeProps) => (
  <HomeChrome
    navigator={navigator}
    routeTabs={tabs}
    selectedKey="profile"
    onTabSelected={() => {}}
    // Without `renderScene`, the profile page would have no title on a Chromebook.
    renderScene={() => (
      <OtherFeatureBody isTabActive name="profile" navigator={navigator} showNewNavigationLayout={false} />
    )}
  />
);
