import { ScrollView, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { Header } from '@/kit/headers/Header';
import type { Role } from '@/model/records/people';
import { PendingConfigWarning } from './PendingConfigWarning';
import { ProfileInfo, type ProfileInfoProps } from './ProfileInfo';
import { ProfileMenu, type ProfileMenuProps } from './ProfileMenu';
import { ProfileRoleSelector } from './ProfileRoleSelector';

interface ProfilePageProps {
  /** Set where the home draws the title: the page then has none. */
  showNewNavigationLayout?: boolean;
  info: ProfileInfoProps;
  menu: ProfileMenuProps;
  roles: readonly Role[];
  /** Absent until the membership has a role. */
  activeRole?: Role;
  onSwitchRole(role: Role): void;
}

export function ProfilePage({
  showNewNavigationLayout = false,
  info,
  menu,
  roles,
  activeRole,
  onSwitchRole,
}: ProfilePageProps) {
  const membership = info.memberships.find(({ membershipId }) => membershipId === info.currentSelectedMembership);
  return (
    <View style={styles.page}>
      {!showNewNavigationLayout && <Header withBottomBorder>Perfil</Header>}
      <ScrollView style={styles.body}>
        <ProfileInfo {...info} />
        {activeRole && roles.length > 1 && (
          <ProfileRoleSelector activeRole={activeRole} onSwitchRole={onSwitchRole} roles={roles} />
        )}
        {!activeRole && <PendingConfigWarning organizationName={membership?.organizationName} />}
        <ProfileMenu {...menu} />
      </ScrollView>
    </View>
  );
}

const styles = styleSheet.create({
  // For young pupils the header is narrower than the page. Both have the same colour, so that no edges show.
  page: { backgroundColor: colors.NEUTRAL_LIGHTEST, flex: 1 },
  body: { backgroundColor: colors.NEUTRAL_XXLIGHT },
});
