import { Fragment } from 'react';
import { Image, Text, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { getBoxName } from '@/model/chapters/contentBoxTypes';
import type { BoxFrameProps } from './BoxRow';
import { createBoxStyles } from './createBoxStyles';
import { TeacherTooltip } from './tooltips/TeacherTooltip';

/** Worked examples, below a header with the picture and the name of their box. */
export function SolvedFrame({ type, picture, tooltip, look, children }: BoxFrameProps) {
  const styles = getStyles(look.scale);
  return (
    <>
      <View style={styles.header}>
        {picture && <Image source={picture} accessibilityLabel="" style={styles.picture} />}
        <Text accessibilityRole="header" style={styles.name}>
          {getBoxName(type, 'exercises')}
        </Text>
        {tooltip && (
          <TeacherTooltip name={tooltip} size={24 * look.scale} color={colors.NEUTRAL_XXDARK} style={styles.tooltip} />
        )}
      </View>
      {children}
    </>
  );
}

/** Exercises below the same header, with a line between them. */
export const OlderExerciseFrame = ({ children, ...props }: BoxFrameProps) => (
  <SolvedFrame {...props}>
    {children.map((cell, index) => (
      <Fragment key={cell.key}>
        {index > 0 && <View style={getStyles(props.look.scale).rule} />}
        {cell}
      </Fragment>
    ))}
  </SolvedFrame>
);

const getStyles = createBoxStyles(({ grow, growSome }) => ({
  header: {
    alignItems: 'center',
    borderBottomColor: colors.NEUTRAL_DARK,
    borderBottomWidth: grow(2),
    flexDirection: 'row',
    marginBottom: grow(24),
    paddingBottom: grow(8),
    paddingRight: 14,
  },
  picture: { height: grow(50), marginHorizontal: 15, width: grow(50) },
  name: {
    color: colors.NEUTRAL_XXDARK,
    flexShrink: 1,
    fontFamily: 'Lato-Black',
    fontSize: growSome(18),
    letterSpacing: -0.3,
  },
  tooltip: { marginLeft: grow(10), top: grow(6) },
  // Less room below the line than above it: the next cell has some of its own.
  rule: { backgroundColor: colors.NEUTRAL_DARK, height: grow(2), marginBottom: grow(12), marginTop: grow(17) },
}));
