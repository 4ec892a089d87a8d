/*
 * Draws a bar that grows by the height of the status bar, with a title on one line and up to two
 * icons. The platforms differ in layout: on iOS the icons lie over the bar at its edges and the
 * title is centred between fixed margins, while elsewhere icons and title share one row.
 */
import { cloneElement, type ReactElement } from 'react';
import { type StyleProp, Text, type TextStyle, View, type ViewStyle } from 'react-native';
import { colors } from '@/common/styles/colors';
import { dropShadow } from '@/common/styles/dropShadow';
import { isChromebook } from '@/common/styles/screenUtils';
import { styleSheet } from '@/common/styles/styleSheet';
import { Platform } from '@/platform/Platform';
import { getStatusBarHeight } from '@/platform/systemBars';

/**
 * The element has to accept `style`, because the header sets it on a clone. That replaces a style
 * which the icon already had.
 */
type Icon = ReactElement<{ style?: StyleProp<ViewStyle> }>;

type TopLevelPageHeaderProps = {
  title: string;
  /** Replaces the style of the title. */
  titleStyle?: StyleProp<TextStyle>;
  leftIcon?: Icon;
  rightIcon?: Icon;
  /** Replaces the style of the right icon's container. */
  rightIconStyle?: StyleProp<ViewStyle>;
};

/** A header of fixed height with a title and an icon on either side. */
export function TopLevelPageHeader({
  title,
  titleStyle = styles.title,
  leftIcon,
  rightIcon,
  rightIconStyle = styles.right,
}: TopLevelPageHeaderProps) {
  // Counts twice, in the height and as padding: a status bar of 24 makes the bar 69 high and keeps
  // its content below the first 24.
  const paddingTop = isChromebook() ? 0 : getStatusBarHeight();
  // On iOS the absolute containers start at the top edge, where the padding of the bar doesn't
  // reach them, so the icons need the same distance as a margin.
  const iconStyle = [styles.icon, Platform.OS === 'ios' && { marginTop: paddingTop }];
  return (
    <View style={[styles.bar, { height: 45 + paddingTop, paddingTop }]}>
      {leftIcon && <View style={styles.left}>{cloneElement(leftIcon, { style: [iconStyle, styles.leftIcon] })}</View>}
      <Text maxFontSizeMultiplier={1.3} numberOfLines={1} style={titleStyle}>
        {title}
      </Text>
      {rightIcon && (
        <View style={rightIconStyle}>{cloneElement(rightIcon, { style: [iconStyle, styles.rightIcon] })}</View>
      )}
    </View>
  );
}

/**
 * On iOS the title keeps 45 points free at both sides, the 30 of an icon and its margin of 15, so
 * it stays in the middle with one icon, two or none. A `rightIconStyle` from outside replaces
 * `right` and with it the absolute position.
 */
const styles = styleSheet.create({
  bar: {
    alignItems: 'center',
    backgroundColor: colors.NEUTRAL_LIGHTEST,
    borderBottomColor: colors.NEUTRAL_LIGHT,
    borderBottomWidth: 1,
    flexDirection: 'row',
    ...dropShadow(),
  },
  icon: { alignItems: 'center', height: 45, justifyContent: 'center', width: 30 },
  leftIcon: { marginLeft: 15 },
  rightIcon: { marginRight: 15 },
  left: { ios: { bottom: 0, left: 0, position: 'absolute', top: 0, zIndex: 1 } },
  right: { ios: { bottom: 0, position: 'absolute', right: 0, top: 0, zIndex: 1 } },
  title: {
    backgroundColor: colors.TRANSPARENT,
    color: colors.NEUTRAL_XXDARK,
    flex: 1,
    fontFamily: 'Lato-Bold',
    fontSize: 17,
    letterSpacing: -0.4,
    android: { marginLeft: 15 },
    ios: { marginHorizontal: 45, textAlign: 'center' },
  },
});
