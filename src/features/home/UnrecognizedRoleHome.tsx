import { HomeChrome } from './chrome/HomeChrome';
import type { HomeProps, HomeRouteTab } from './chrome/HomeRouteTab';
import { OtherFeatureTab } from './chrome/OtherFeatureTab';

const tabs: HomeRouteTab<'profile'>[] = [{ key: 'profile', title: 'Perfil' }];

/** For members to whom the organisation has given no role that the app knows. */
export const UnrecognizedRoleHome = ({ navigator }: HomeProps) => (
  <HomeChrome
    routeTabs={tabs}
    selectedKey="profile"
    onTabSelected={() => {}}
    renderScene={() => (
      <OtherFeatureTab name="profile" navigator={navigator} isTabActive showNewNavigationLayout={false} />
    )}
  />
);
