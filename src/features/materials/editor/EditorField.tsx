import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import type { ReactNode } from 'react';
import { Text, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import type { GlyphName } from '@/common/styles/glyphs';
import { styleSheet } from '@/common/styles/styleSheet';

interface EditorFieldProps {
  icon: GlyphName<'MaterialCommunityIcons'>;
  label: string;
  isRequired?: boolean;
  children: ReactNode;
}

/** One part of a post under its icon and its name. */
export const EditorField = ({ icon, label, isRequired, children }: EditorFieldProps) => (
  <View style={styles.field}>
    <View style={styles.label}>
      <MaterialCommunityIcons color={colors.NEUTRAL_XDARK} name={icon} size={20} />
      <Text style={styles.text}>
        {label}
        {isRequired && <Text style={styles.required}> *</Text>}
      </Text>
    </View>
    {children}
  </View>
);

const styles = styleSheet.create({
  field: { gap: 8 },
  label: { alignItems: 'center', flexDirection: 'row', gap: 8 },
  text: { color: colors.NEUTRAL_XXDARK, flexShrink: 1, fontFamily: 'Lato-Bold', fontSize: 14 },
  required: { color: colors.ERROR_RED },
});
