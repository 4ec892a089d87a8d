import MaterialIcons from '@expo/vector-icons/MaterialIcons';
import type { ReactElement, ReactNode } from 'react';
import { View } from 'react-native';
import { colors } from '@/common/colors';
import type { GlyphName } from '@/common/glyphs';
import { styleSheet } from '@/common/styleSheet';

type FieldRowProps = {
  icon: GlyphName<'MaterialIcons'> | ReactElement;
  iconColor?: string;
  children: ReactNode;
};

/** An icon and the input that it stands for, on a dark picture. */
export const FieldRow = ({ icon, iconColor = colors.NEUTRAL_LIGHTEST, children }: FieldRowProps) => (
  <View style={styles.row}>
    <View style={styles.icon}>
      {typeof icon === 'string' ? <MaterialIcons color={iconColor} name={icon} size={24} /> : icon}
    </View>
    <View style={styles.input}>{children}</View>
  </View>
);

const styles = styleSheet.create({
  row: { alignItems: 'flex-end', flexDirection: 'row' },
  icon: { alignItems: 'center', height: 40, justifyContent: 'center', marginRight: 12, width: 34 },
  input: { flex: 1 },
});
