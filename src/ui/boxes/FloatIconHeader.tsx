import { Text, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import type { BoxHeaderProps } from './BoxHeader';
import { createBoxStyles } from './createBoxStyles';

/** A large name between two lines, over a large pale icon. */
export function FloatIconHeader({ boxName, getIcon, scale = 1 }: BoxHeaderProps) {
  const styles = getStyles(scale);
  return (
    <View style={styles.header}>
      {getIcon(styles.icon)}
      <View style={styles.line} />
      <View style={styles.block}>
        <Text accessibilityRole="header" style={styles.name}>
          {boxName}
        </Text>
      </View>
    </View>
  );
}
FloatIconHeader.displayName = 'FloatIconHeader';

const getStyles = createBoxStyles(({ grow, growSome }) => ({
  header: { paddingTop: grow(40) },
  icon: { color: colors.NEUTRAL_LIGHT, fontSize: grow(80), position: 'absolute', right: grow(10), top: grow(2) },
  // White borders part the line from the large icon behind it.
  line: {
    backgroundColor: colors.NEUTRAL_XXDARK,
    borderColor: colors.NEUTRAL_LIGHTEST,
    borderBottomWidth: grow(3),
    borderTopWidth: grow(3),
    height: grow(10),
  },
  block: {
    borderBottomColor: colors.NEUTRAL_XXDARK,
    borderBottomWidth: 1,
    justifyContent: 'center',
    marginBottom: grow(20),
    minHeight: grow(83),
  },
  name: { color: colors.NEUTRAL_XXDARK, fontFamily: 'Lato-Black', fontSize: growSome(45), letterSpacing: -0.8 },
}));
