import { cloneElement, type ReactElement, type Ref, useContext } from 'react';
import { type AccessibilityRole, type StyleProp, Text, type TextStyle, View, type ViewInstance } from 'react-native';
import { OrientationContext } from '../contexts/OrientationContext';
import { useSegmentFont } from '../contexts/SegmentContext';
import { BaseSpinner } from '../feedback/Spinner';
import { NativeTouchable } from '../touch/NativeTouchable';
import { useHasLargeLetters } from '../useHasLargeLetters';
import {
  type ButtonSize,
  type ButtonType,
  buttonColors,
  getColorsForStateAndType,
  getCompiledStyles,
  getLargestLetters,
  getLoadingIconProps,
  type IconSide,
  publicConstantsForButtons,
  useButtonState,
} from './buttonStyles';

/** An icon from an icon font. The button gives it a size and a colour. */
export type IconElement = ReactElement<{ style?: StyleProp<TextStyle> }>;

export type BaseButtonProps = {
  /** Without it the button is an icon-only button. */
  label?: string;
  icon?: IconElement;
  iconSide?: IconSide;
  size?: ButtonSize;
  type?: ButtonType;
  color?: string;
  /** The label's colour on a filled button, the background's on all others. */
  maskColor?: string;
  /** The border while the button is focused. */
  outlineColor?: string;
  customGetColorsForStateAndType?: typeof getColorsForStateAndType;
  borderRadius?: number;
  paddingHorizontal?: number;
  width?: number | 'auto';
  uppercase?: boolean;
  disabled?: boolean;
  loading?: boolean;
  /** Stands in for `label` while loading. */
  loadingLabel?: string;
  onPress?: () => void;
  minWaitBetweenClicks?: number;
  /** True where other buttons lie close by: touches just beside this one are meant for them. */
  hasNeighbours?: boolean;
  onFocus?: () => void;
  onBlur?: () => void;
  accessibilityLabel?: string;
  accessibilityRole?: AccessibilityRole;
  /** For one of several choices: tells screen readers whether it is the chosen one. */
  isSelected?: boolean;
  allowFontScaling?: boolean;
  testID?: string;
  ref?: Ref<ViewInstance>;
};

function BaseButton({
  label,
  icon,
  iconSide = label ? 'left' : undefined,
  size = 'NORMAL',
  type = 'FILLED',
  color = buttonColors.accent,
  maskColor = buttonColors.mask,
  outlineColor = buttonColors.outline,
  customGetColorsForStateAndType: getColors = getColorsForStateAndType,
  borderRadius = 0,
  paddingHorizontal,
  width = 'auto',
  uppercase: isUppercase = false,
  disabled = false,
  loading = false,
  loadingLabel,
  onPress,
  minWaitBetweenClicks,
  hasNeighbours,
  onFocus,
  onBlur,
  accessibilityLabel,
  accessibilityRole = 'button',
  isSelected,
  allowFontScaling = true,
  testID,
  ref,
}: BaseButtonProps) {
  const fontFamily = useSegmentFont('Bold');
  const [state, hold] = useButtonState('NORMAL', disabled, loading);
  const { windowWidth } = useContext(OrientationContext);
  const hasLargeLetters = useHasLargeLetters();
  const canGrow = (hasLargeLetters || windowWidth < 360) && allowFontScaling;
  const isInteractive = state !== 'DISABLED' && state !== 'LOADING';
  const colorSet = getColors(color, maskColor, outlineColor, state, type);
  const styles = getCompiledStyles({
    borderRadius,
    canGrow,
    colors: colorSet,
    iconSide,
    isIconOnlyButton: label === undefined,
    isUppercase,
    // Keeps some room on both sides: with a long label the button would touch both edges of the screen.
    mostWidth: canGrow && width === 'auto' ? windowWidth - 32 : undefined,
    paddingHorizontal,
    size,
    state,
    width,
  });

  const text = label !== undefined && (
    <Text
      allowFontScaling={allowFontScaling}
      maxFontSizeMultiplier={getLargestLetters(size)}
      numberOfLines={canGrow ? 3 : 1}
      style={[styles.label, { fontFamily }]}
    >
      {(loading && loadingLabel) || label}
    </Text>
  );
  return (
    <NativeTouchable
      accessibilityLabel={accessibilityLabel}
      accessibilityRole={accessibilityRole}
      aria-selected={isSelected}
      disabled={!isInteractive}
      onPress={onPress}
      minWaitBetweenClicks={minWaitBetweenClicks}
      hasNeighbours={hasNeighbours}
    >
      <View
        ref={ref}
        testID={testID}
        style={styles.container}
        onFocus={() => {
          if (!isInteractive) return;
          onFocus?.();
          hold('FOCUSED');
        }}
        onBlur={() => {
          if (!isInteractive) return;
          onBlur?.();
          hold('NORMAL');
        }}
        onPointerEnter={() => state === 'NORMAL' && hold('HOVERED')}
        onPointerLeave={() => state === 'HOVERED' && hold('NORMAL')}
      >
        {iconSide === 'right' && text}
        {state === 'LOADING' ? (
          <View style={{ marginLeft: styles.icon.marginLeft, marginRight: styles.icon.marginRight }}>
            <BaseSpinner {...getLoadingIconProps(colorSet, size)} />
          </View>
        ) : (
          icon && cloneElement(icon, { style: [styles.icon, icon.props.style] })
        )}
        {iconSide === 'left' && text}
      </View>
    </NativeTouchable>
  );
}
BaseButton.displayName = 'BaseButtonWithoutPublicConstants';

export const BaseButtonWithoutPublicConstants = Object.assign(BaseButton, publicConstantsForButtons);
