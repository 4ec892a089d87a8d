import { Text, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { getBoxName } from '@/model/chapters/contentBoxTypes';
import type { BoxFrameProps } from './BoxRow';
import { createBoxStyles } from './createBoxStyles';

/** A round badge on the upper edge of a pale band. */
export function BadgeFrame({ type, Glyph, look, children }: BoxFrameProps) {
  const styles = getStyles(look.scale);
  return (
    <View style={styles.frame}>
      <View style={styles.band}>
        <Text accessibilityRole="header" style={styles.name}>
          {getBoxName(type, 'smallBoxes')}
        </Text>
        {children}
      </View>
      <View style={[styles.badge, { backgroundColor: look.secondaryColor }]}>
        {Glyph && <Glyph style={styles.glyph} />}
      </View>
    </View>
  );
}

const getStyles = createBoxStyles(({ grow, growSome }) => ({
  frame: { paddingTop: grow(15) },
  band: {
    backgroundColor: colors.NEUTRAL_XLIGHT,
    borderBottomColor: colors.NEUTRAL_DARK,
    borderBottomWidth: grow(2),
    borderTopColor: colors.NEUTRAL_XXDARK,
    borderTopWidth: grow(4),
    paddingBottom: grow(20),
  },
  name: {
    color: colors.NEUTRAL_XXDARK,
    fontFamily: 'Lato-Light',
    fontSize: growSome(32),
    letterSpacing: -0.5,
    marginBottom: grow(20),
    marginHorizontal: grow(14),
    marginTop: grow(17),
  },
  badge: {
    alignItems: 'center',
    borderRadius: grow(17),
    height: grow(34),
    left: grow(42),
    position: 'absolute',
    top: 0,
    width: grow(34),
  },
  glyph: { color: colors.NEUTRAL_LIGHTEST, fontSize: grow(20), paddingTop: grow(4) },
}));
