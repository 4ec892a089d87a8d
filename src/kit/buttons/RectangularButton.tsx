import MaterialIcons from '@expo/vector-icons/MaterialIcons';
import type { ReactNode } from 'react';
import { type StyleProp, Text, type TextStyle, View, type ViewStyle } from 'react-native';
import { colors } from '@/common/styles/colors';
import type { GlyphName } from '@/common/styles/glyphs';
import { styleSheet } from '@/common/styles/styleSheet';
import { NativeTouchable } from '../touch/NativeTouchable';

type RectangularButtonProps = {
  children?: ReactNode;
  iconName?: GlyphName<'MaterialIcons'>;
  onPress?: () => void;
  testID?: string;
  style?: {
    viewStyle?: StyleProp<ViewStyle>;
    borderColor?: string;
    textStyle?: StyleProp<TextStyle>;
    textColor?: string;
    iconColor?: string;
  };
};

export const RectangularButton = ({ children, iconName, onPress, testID, style = {} }: RectangularButtonProps) => (
  <NativeTouchable testID={testID} onPress={onPress}>
    <View style={[styles.box, style.viewStyle, !!style.borderColor && { borderColor: style.borderColor }]}>
      {iconName && (
        <MaterialIcons name={iconName} size={18} color={style.iconColor || colors.NEUTRAL_DARK} style={styles.icon} />
      )}
      <Text style={[styles.label, style.textStyle, !!style.textColor && { color: style.textColor }]}>{children}</Text>
    </View>
  </NativeTouchable>
);

const styles = styleSheet.create({
  box: {
    alignItems: 'center',
    backgroundColor: colors.NEUTRAL_LIGHTEST,
    borderColor: colors.NEUTRAL_MEDIUM,
    borderRadius: 4,
    borderWidth: 1,
    flexDirection: 'row',
    justifyContent: 'center',
    maxWidth: '100%',
  },
  icon: { marginRight: 4, paddingTop: 2 },
  label: { color: colors.NEUTRAL_XDARK, flexShrink: 1, fontFamily: 'Lato-Bold' },
});
