import MaterialIcons from '@expo/vector-icons/MaterialIcons';
import type { ComponentProps, ReactElement, ReactNode } from 'react';
import { View } from 'react-native';
import { colors } from '@/common/styles/colors';
import type { GlyphName } from '@/common/styles/glyphs';
import { styleSheet } from '@/common/styles/styleSheet';
import { VTextInput } from './VTextInput';

type SignOnInputProps = ComponentProps<typeof VTextInput> & {
  icon: GlyphName<'MaterialIcons'> | ReactElement;
  iconColor?: string;
  /** Lies over the end of the input. */
  children?: ReactNode;
};

/** An input over a `SignOnBackground`, with an icon on its left. */
export const SignOnInput = ({ icon, iconColor = colors.NEUTRAL_LIGHTEST, children, ...input }: SignOnInputProps) => (
  <View style={styles.row}>
    <View style={styles.icon}>
      {typeof icon === 'string' ? <MaterialIcons color={iconColor} name={icon} size={24} /> : icon}
    </View>
    <View style={styles.input}>
      <VTextInput
        // The input has a fixed height, without room for larger letters.
        allowFontScaling={false}
        autoCapitalize="none"
        autoCorrect={false}
        placeholderTextErrorColor={colors.GOLD}
        returnKeyType="done"
        underlineErrorColor={colors.GOLD}
        {...input}
      />
      {children}
    </View>
  </View>
);

const styles = styleSheet.create({
  row: { alignItems: 'flex-end', flexDirection: 'row' },
  icon: { alignItems: 'center', height: 40, justifyContent: 'center', marginRight: 12, width: 34 },
  input: { flex: 1 },
});
