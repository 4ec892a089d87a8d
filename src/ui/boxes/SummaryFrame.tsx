import { Image, Text, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { getBoxheaderTextLines } from '@/model/chapters/contentBoxTypes';
import type { BoxFrameProps } from './BoxRow';
import { createBoxStyles } from './createBoxStyles';
import { TeacherTooltip } from './tooltips/TeacherTooltip';

/** A dark band across the whole page, and a white disc on its lower edge. */
export function SummaryFrame({ type, picture, tooltip, look, children }: BoxFrameProps) {
  const styles = getStyles(look.scale);
  const [first, second] = getBoxheaderTextLines(type, 'sections');
  return (
    <>
      <View style={[styles.band, look.scale >= 1 && styles.acrossPage]}>
        <Text style={[styles.line, styles.first]}>{first}</Text>
        <View style={styles.second}>
          <Text style={styles.line}>{second}</Text>
          {tooltip && (
            <TeacherTooltip name={tooltip} size={24} color={colors.NEUTRAL_LIGHTEST} style={styles.tooltip} />
          )}
        </View>
      </View>
      <View style={styles.disc}>
        {picture && <Image source={picture} accessibilityLabel="" resizeMode="contain" style={styles.picture} />}
      </View>
      {children}
    </>
  );
}

const getStyles = createBoxStyles(({ grow, growSome, hasLargeLetters }) => ({
  band: {
    alignItems: 'center',
    backgroundColor: colors.BACKGROUND_DARK_PURPLE,
    paddingBottom: grow(78),
    paddingHorizontal: grow(14),
    paddingTop: grow(79),
  },
  acrossPage: { marginHorizontal: -grow(2000), paddingHorizontal: grow(2014) },
  line: {
    color: colors.NEUTRAL_LIGHTEST,
    fontFamily: 'Lato-Black',
    fontSize: growSome(34),
    letterSpacing: -0.6,
    lineHeight: growSome(36),
    textAlign: 'center',
  },
  first: { fontFamily: 'Lato-Light' },
  // Large letters leave the tooltip no room beside the longest words.
  second: { alignItems: 'center', flexDirection: hasLargeLetters ? 'column' : 'row' },
  tooltip: { marginLeft: hasLargeLetters ? 0 : grow(12), top: grow(6) },
  picture: { height: grow(42), width: grow(42) },
  disc: {
    alignItems: 'center',
    alignSelf: 'center',
    backgroundColor: colors.NEUTRAL_LIGHTEST,
    borderRadius: grow(42),
    height: grow(84),
    justifyContent: 'center',
    marginBottom: grow(8),
    marginTop: -grow(42),
    width: grow(84),
    android: { elevation: 2 },
    ios: {
      shadowColor: colors.NEUTRAL_DARK,
      shadowOffset: { height: 2, width: 0 },
      shadowOpacity: 0.68,
      shadowRadius: 2,
    },
  },
}));
