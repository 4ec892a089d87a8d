import type { ReactNode } from 'react';
import { type StyleProp, Text, type TextStyle, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { createBoxStyles } from './createBoxStyles';

export interface BoxHeaderProps {
  boxName: string;
  getIcon(style: StyleProp<TextStyle>): ReactNode;
  scale?: number;
}

/** A small icon and the name in capitals, between two lines. */
export function BoxHeader({ boxName, getIcon, scale = 1 }: BoxHeaderProps) {
  const styles = getStyles(scale);
  return (
    <>
      <View style={styles.row}>
        {getIcon(styles.icon)}
        <Text accessibilityRole="header" style={styles.name}>
          {boxName.toUpperCase()}
        </Text>
      </View>
      <View style={styles.divider} />
    </>
  );
}
BoxHeader.displayName = 'BoxHeader';

const getStyles = createBoxStyles(({ grow, growSome }) => ({
  row: {
    alignItems: 'center',
    borderTopColor: colors.NEUTRAL_XXDARK,
    borderTopWidth: grow(4),
    flexDirection: 'row',
    justifyContent: 'center',
  },
  icon: { fontSize: growSome(20), marginRight: grow(10), marginVertical: grow(10) },
  name: {
    color: colors.NEUTRAL_XXDARK,
    flexShrink: 1,
    fontFamily: 'Lato-Black',
    fontSize: growSome(17),
    letterSpacing: -0.5,
    marginVertical: grow(10),
  },
  divider: { backgroundColor: colors.NEUTRAL_LIGHT, height: 1, marginBottom: grow(20), marginHorizontal: grow(10) },
}));
