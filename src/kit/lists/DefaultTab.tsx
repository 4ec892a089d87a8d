/*
 * Draws one tab as an optional icon beside a label in capitals, and defines the props that a tab
 * renderer receives.
 */
import { cloneElement } from 'react';
import { type StyleProp, Text, type TextStyle, View, type ViewStyle } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import type { IconElement } from '../buttons/BaseButton';

/**
 * `DefaultTab` draws neither `badgeCount` nor `extraData`.
 */
export type TabRendererProps = {
  label: string;
  icon?: IconElement;
  badgeCount?: number;
  extraData?: unknown;
  containerStyle?: StyleProp<ViewStyle>;
  tabTextStyle?: StyleProp<TextStyle>;
};

/**
 * The clone's `style` replaces the icon's own, so that one is put back at the end of the array.
 * There it wins over `tabTextStyle`, which in turn wins over the default colour and size.
 */
export const DefaultTab = ({ label, icon, containerStyle, tabTextStyle }: TabRendererProps) => (
  <View style={[styles.tab, containerStyle]}>
    {icon && cloneElement(icon, { style: [styles.icon, tabTextStyle, icon.props.style] })}
    <Text style={[styles.label, tabTextStyle]}>{label}</Text>
  </View>
);

const styles = styleSheet.create({
  tab: { alignItems: 'center', flexDirection: 'row', height: 32, justifyContent: 'center', minWidth: 68 },
  icon: { color: colors.NEUTRAL_XXDARK, fontSize: 14, marginHorizontal: 4 },
  label: {
    color: colors.NEUTRAL_XXDARK,
    fontFamily: 'Lato-Bold',
    fontSize: 14,
    textAlign: 'center',
    textTransform: 'uppercase',
  },
});
