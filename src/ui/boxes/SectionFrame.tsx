import { Text, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { Chip } from '@/kit/buttons/Chip';
import { getBoxName } from '@/model/chapters/contentBoxTypes';
import type { BoxFrameProps } from './BoxRow';
import { createBoxStyles } from './createBoxStyles';
import { TeacherTooltip } from './tooltips/TeacherTooltip';

/** The beginning of a section of a page: a round icon and the section's name. */
export function SectionFrame({ type, Glyph, tooltip, look, children }: BoxFrameProps) {
  const styles = getStyles(look.scale);
  const disc = 50 * look.scale;
  return (
    <>
      <View style={styles.header}>
        <Chip backgroundColor={look.primaryColor} height={disc} width={disc}>
          {Glyph && <Glyph color={colors.NEUTRAL_LIGHTEST} size={30} />}
        </Chip>
        <View style={styles.names}>
          <Text accessibilityRole="header" style={styles.name}>
            {getBoxName(type, 'sections')}
          </Text>
          {tooltip && (
            <TeacherTooltip
              name={tooltip}
              size={24 * look.scale}
              color={colors.NEUTRAL_XXDARK}
              style={styles.tooltip}
            />
          )}
        </View>
      </View>
      {children}
    </>
  );
}

const getStyles = createBoxStyles(({ grow, growSome, isSmall, hasLargeLetters }) => ({
  header: {
    alignItems: 'center',
    flexDirection: 'row',
    gap: grow(15),
    marginBottom: grow(30),
    paddingHorizontal: grow(15),
  },
  // Large letters leave the tooltip no room beside the longest words.
  names: { alignItems: 'flex-start', flex: 1, flexDirection: 'row', flexWrap: hasLargeLetters ? 'wrap' : 'nowrap' },
  tooltip: { marginLeft: hasLargeLetters ? 0 : grow(isSmall ? 5 : 10), top: grow(6) },
  name: {
    color: colors.NEUTRAL_XXDARK,
    flexShrink: 1,
    fontFamily: 'Lato-Black',
    fontSize: growSome(isSmall ? 20 : 22),
    letterSpacing: -0.3,
  },
}));
