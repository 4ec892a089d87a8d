import { memoize } from 'es-toolkit';
import { useState } from 'react';
import { colors, hexToFlatRGB } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { noBrowserOutline } from '../noBrowserOutline';

const keysOf = <Key extends string>(...keys: Key[]) =>
  Object.fromEntries(keys.map((key) => [key, key])) as { [K in Key]: K };

const ICON_SIDES = { LEFT: 'left', RIGHT: 'right' } as const;
const TYPES = keysOf('FILLED', 'BORDERED', 'TEXT_ONLY');
const SIZES = keysOf('MINIATURE', 'SMALL', 'NORMAL', 'MEDIUM', 'LARGE', 'XLARGE', 'TALL', 'NORMAL_WITH_LARGE_ICON');

export type ButtonState = 'NORMAL' | 'DISABLED' | 'HOVERED' | 'FOCUSED' | 'LOADING';
export type ButtonType = keyof typeof TYPES;
export type ButtonSize = keyof typeof SIZES;
export type IconSide = 'left' | 'right';
export type ColorSet = { labelColor: string; backgroundColor: string; borderColor: string };

/** What button components carry, so that screens can write `ChipButton.SIZES.LARGE`. */
export const publicConstantsForButtons = { ICON_SIDES, SIZES, TYPES };

export const buttonColors = { accent: colors.DARK_BLUE, mask: colors.NEUTRAL_LIGHTEST, outline: colors.RED };

const measures: Record<ButtonSize, { fontSize: number; height: number; iconRadius: number }> = {
  MINIATURE: { fontSize: 12, height: 20, iconRadius: 5 },
  SMALL: { fontSize: 12, height: 26, iconRadius: 5 },
  NORMAL: { fontSize: 14, height: 32, iconRadius: 6 },
  MEDIUM: { fontSize: 16, height: 40, iconRadius: 6 },
  LARGE: { fontSize: 16, height: 40, iconRadius: 8 },
  XLARGE: { fontSize: 18, height: 52, iconRadius: 8 },
  TALL: { fontSize: 24, height: 78, iconRadius: 12 },
  NORMAL_WITH_LARGE_ICON: { fontSize: 20, height: 32, iconRadius: 8 },
};

/** How many times larger the letters of a label may get before the button cuts them off. */
export const getLargestLetters = (size: ButtonSize) => (measures[size].height - 2) / (measures[size].fontSize + 2);

function getBaseColors(color: string, mask: string, type: ButtonType): ColorSet {
  if (type === 'BORDERED') return { labelColor: color, backgroundColor: mask, borderColor: color };
  if (type === 'TEXT_ONLY') return { labelColor: color, backgroundColor: mask, borderColor: mask };
  return { labelColor: mask, backgroundColor: color, borderColor: color };
}

/** `color` and `mask` are six-digit hex colours or `TRANSPARENT`. */
export function getColorsForStateAndType(
  color: string,
  mask: string,
  outline: string,
  state: ButtonState,
  type: ButtonType,
): ColorSet {
  if (state === 'DISABLED') {
    return getBaseColors(colors.NEUTRAL_DARK, type === 'FILLED' ? buttonColors.mask : mask, type);
  }
  const blend = (value: string) =>
    value === colors.TRANSPARENT ? value : hexToFlatRGB(value, state === 'HOVERED' ? 0.75 : 1);
  const base = getBaseColors(color, mask, type);
  return {
    labelColor: blend(base.labelColor),
    backgroundColor: blend(base.backgroundColor),
    borderColor: state === 'FOCUSED' ? outline : blend(base.borderColor),
  };
}

type CompiledStylesOptions = {
  borderRadius: number;
  /** True with large letters or on a narrow screen: a long label takes more lines, and the button grows with it. */
  canGrow: boolean;
  colors: ColorSet;
  iconSide?: IconSide;
  isIconOnlyButton: boolean;
  isUppercase: boolean;
  /** In points. Without it the button may be as wide as its parent. */
  mostWidth?: number;
  paddingHorizontal?: number;
  size: ButtonSize;
  state: ButtonState;
  width: number | 'auto';
};

const cursors: Partial<Record<ButtonState, string>> = { DISABLED: 'not-allowed', LOADING: 'progress' };

function compileStyles(options: CompiledStylesOptions) {
  const { fontSize, height } = measures[options.size];
  const labelSize = options.isUppercase ? fontSize - 2 : fontSize;
  return styleSheet.create({
    container: {
      ...noBrowserOutline,
      alignItems: 'center',
      backgroundColor: options.colors.backgroundColor,
      borderColor: options.colors.borderColor,
      borderRadius: options.borderRadius,
      borderWidth: options.state === 'FOCUSED' ? 3 : 1,
      flexDirection: 'row',
      [options.canGrow ? 'minHeight' : 'height']: height,
      justifyContent: 'center',
      maxWidth: options.mostWidth ?? '100%',
      // With a set width the label stands in the middle anyway, and may take nearly all the room.
      paddingHorizontal:
        options.paddingHorizontal ??
        (options.isIconOnlyButton || options.canGrow || options.width !== 'auto' ? 16 : height / 2 + 8),
      width: options.width,
      web: { cursor: cursors[options.state] ?? 'pointer' },
    },
    label: {
      color: options.colors.labelColor,
      flexShrink: 1,
      fontSize: labelSize,
      lineHeight: labelSize + 2,
      textAlign: 'center',
      textTransform: options.isUppercase ? 'uppercase' : 'none',
    },
    icon: {
      color: options.colors.labelColor,
      fontSize,
      lineHeight: fontSize,
      marginLeft: options.iconSide === 'right' ? 8 : 0,
      marginRight: options.iconSide === 'left' ? 8 : 0,
    },
  });
}

/** Buttons of the same look share one style sheet. */
export const getCompiledStyles = memoize(compileStyles, { getCacheKey: (options) => JSON.stringify(options) });

export const getLoadingIconProps = ({ labelColor }: ColorSet, size: ButtonSize) => ({
  color: labelColor,
  radius: measures[size].iconRadius,
  thickness: 2,
});

/** A button keeps its state while it is disabled or loading: one that was focused is focused again afterwards. */
export function useButtonState(initial: ButtonState, isDisabled: boolean, isLoading: boolean) {
  const [held, hold] = useState(initial);
  const state: ButtonState = isDisabled ? 'DISABLED' : isLoading ? 'LOADING' : held;
  return [state, hold] as const;
}
