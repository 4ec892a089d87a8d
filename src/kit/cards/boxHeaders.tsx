import { cloneElement, memo, type ReactNode } from 'react';
import { type StyleProp, Text, View, type ViewStyle } from 'react-native';
import { colors } from '@/common/styles/colors';
import { ScalableStyleSheet } from '@/common/styles/ScalableStyleSheet';
import { styleSheet } from '@/common/styles/styleSheet';
import type { IconElement } from '../buttons/BaseButton';

/** A thin strip at the top of a card. */
export const MiniHeader = memo(function MiniHeader({
  containerStyle,
  children,
}: {
  containerStyle?: StyleProp<ViewStyle>;
  children?: ReactNode;
}) {
  return <View style={[styles.strip, containerStyle]}>{children}</View>;
});

interface HeaderProps {
  color: string;
  fontScale: number;
  /** Gets the size and the colour of the header. */
  icon: IconElement;
  text: string;
}

export function HeaderWithIcon({
  color,
  fontScale,
  icon,
  iconColor = color,
  text,
}: HeaderProps & { iconColor?: string }) {
  const { row, symbol, title } = sheet.get(fontScale);
  return (
    <View style={row}>
      {cloneElement(icon, { style: [icon.props.style, symbol, { color: iconColor }] })}
      <Text style={[title, { color }]}>{text}</Text>
    </View>
  );
}

/** The header of a solution, or of what students answered. */
export const HeaderWithIconAndBottomSeparator = (props: HeaderProps) => (
  <View style={[sheet.get(props.fontScale).ruled, { borderColor: props.color }]}>
    <HeaderWithIcon {...props} />
  </View>
);

const styles = styleSheet.create({
  strip: {
    alignItems: 'center',
    backgroundColor: colors.NEUTRAL_LIGHTEST,
    borderBottomColor: colors.NEUTRAL_LIGHT,
    borderBottomWidth: 1,
    borderTopLeftRadius: 4,
    borderTopRightRadius: 4,
    flexDirection: 'row',
    minHeight: 50,
  },
});

const sheet = ScalableStyleSheet.create({
  row: { alignItems: 'center', flexDirection: 'row', flexShrink: 1 },
  symbol: { fontSize: 25 },
  title: { flexShrink: 1, fontFamily: 'Lato-Bold', fontSize: 18, marginLeft: 10 },
  ruled: { borderBottomWidth: 2, marginBottom: 16, paddingBottom: 8, paddingTop: 13 },
});
