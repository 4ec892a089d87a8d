import { sortBy } from 'es-toolkit';
import { Text, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { CenteredGrid } from '@/kit/layout/CenteredGrid';
import { OptionsModalOpener } from '@/kit/modals/OptionsModalOpener';
import { NativeTouchable } from '@/kit/touch/NativeTouchable';
import { User } from '@/model/models/User';
import type { Role } from '@/model/records/people';

interface ProfileRoleSelectorProps {
  roles: readonly Role[];
  activeRole: Role;
  onSwitchRole(role: Role): void;
}

const labelOf = (role: Role) => User.genderNeutralize(User.ROLES_BY_ID[role].name);

export const ProfileRoleSelector = ({ roles, activeRole, onSwitchRole }: ProfileRoleSelectorProps) => (
  <CenteredGrid style={styles.bar}>
    <View style={styles.row}>
      <View>
        <Text style={styles.caption}>VISÃO DE:</Text>
        <Text style={styles.role}>{labelOf(activeRole)}</Text>
      </View>
      <OptionsModalOpener
        onOptionPress={({ value }) => onSwitchRole(value)}
        options={sortBy(
          roles.map((role) => ({ value: role, label: labelOf(role) })),
          ['label'],
        )}
        upperCaseText
        value={activeRole}
      >
        {(open) => (
          <NativeTouchable onPress={open} testID="switch-role-btn">
            <View style={styles.switch}>
              <Text style={styles.switchText}>TROCAR</Text>
            </View>
          </NativeTouchable>
        )}
      </OptionsModalOpener>
    </View>
  </CenteredGrid>
);

const styles = styleSheet.create({
  bar: { backgroundColor: colors.NEUTRAL_LIGHT },
  row: { alignItems: 'center', flexDirection: 'row', justifyContent: 'space-between', paddingVertical: 8 },
  caption: { color: colors.NEUTRAL_XDARK, fontFamily: 'Lato-Regular', fontSize: 12 },
  role: { color: colors.NEUTRAL_XXDARK, fontFamily: 'Lato-Bold', fontSize: 14, textTransform: 'uppercase' },
  switch: { padding: 8 },
  switchText: { color: colors.BLUE, fontFamily: 'Lato-Bold', fontSize: 14 },
});
