import type { ReactNode } from 'react';
import { Text, type TextProps, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { CenteredGrid } from '@/kit/layout/CenteredGrid';

interface MenuItemProps {
  label: string;
  labelStyle?: TextProps['style'];
  icon?: ReactNode;
  /** At the end of the row. */
  children?: ReactNode;
  onPress(): void;
  testID?: string;
}

export const MenuItem = ({ label, labelStyle, icon, children, onPress, testID }: MenuItemProps) => (
  <CenteredGrid accessibilityRole="button" onPress={onPress} style={styles.item} testID={testID}>
    <View style={styles.row}>
      {icon && <View style={styles.icon}>{icon}</View>}
      <Text style={[styles.label, labelStyle]}>{label}</Text>
      {children}
    </View>
  </CenteredGrid>
);

const styles = styleSheet.create({
  item: {
    backgroundColor: colors.NEUTRAL_LIGHTEST,
    borderBottomColor: colors.NEUTRAL_XXLIGHT,
    borderBottomWidth: 1,
  },
  row: { alignItems: 'center', flexDirection: 'row', minHeight: 60 },
  icon: { marginRight: 20 },
  label: { color: colors.NEUTRAL_XXDARK, flex: 1, fontFamily: 'Lato-Regular', fontSize: 16 },
});
