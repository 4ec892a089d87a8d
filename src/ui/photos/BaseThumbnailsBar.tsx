import type { ReactNode } from 'react';
import { Image, type LayoutChangeEvent, type StyleProp, View, type ViewStyle } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import warningMark from '@/img/photoWarning.png';
import { StyledTouchable } from '@/kit/touch/StyledTouchable';

export const THUMB_WIDTH = 54;
export const THUMB_MARGIN = 5;

export interface Selection {
  selectedIndex: number;
  onSelectedIndexChange(index: number): void;
}

interface Thumb {
  testID: string;
  label: string;
  picture: ReactNode;
  /** The photo's upload has failed. */
  hasFailed?: boolean;
}

interface BaseThumbnailsBarProps extends Selection {
  thumbs: readonly Thumb[];
  onLayout?(event: LayoutChangeEvent): void;
  /** Added to the style of each thumbnail's frame. */
  thumbStyle?: StyleProp<ViewStyle>;
}

/** Small pictures in a row, one of which is selected. */
export const BaseThumbnailsBar = (props: BaseThumbnailsBarProps) => {
  const { thumbs, selectedIndex, onSelectedIndexChange, onLayout, thumbStyle } = props;
  return (
    <View style={styles.bar} onLayout={onLayout}>
      {thumbs.map((thumb, index) => (
        <ClickableThumbnail
          // biome-ignore lint/suspicious/noArrayIndexKey: the same photo may come twice
          key={`${index} ${thumb.testID}`}
          {...thumb}
          isSelected={index === selectedIndex}
          onPress={() => onSelectedIndexChange(index)}
          style={thumbStyle}
        />
      ))}
    </View>
  );
};

interface ClickableThumbnailProps extends Thumb {
  isSelected: boolean;
  onPress(): void;
  style?: StyleProp<ViewStyle>;
}

const ClickableThumbnail = (props: ClickableThumbnailProps) => {
  const { testID, label, picture, hasFailed, isSelected, onPress, style } = props;
  const borderColor = hasFailed ? colors.ERROR_RED : isSelected ? colors.BLUE : colors.NEUTRAL_MEDIUM;
  return (
    <StyledTouchable
      accessibilityLabel={label}
      aria-selected={isSelected}
      onPress={onPress}
      style={[styles.frame, { borderColor }, style]}
      testID={testID}
    >
      <View style={styles.picture}>{picture}</View>
      {hasFailed && <Image source={warningMark} style={styles.warning} testID="warning-icon" />}
    </StyledTouchable>
  );
};

const styles = styleSheet.create({
  bar: { alignItems: 'center', flexDirection: 'row' },
  frame: {
    borderRadius: 3,
    borderWidth: 3,
    height: THUMB_WIDTH,
    margin: THUMB_MARGIN,
    width: THUMB_WIDTH,
  },
  picture: { alignItems: 'center', flex: 1, justifyContent: 'center', overflow: 'hidden' },
  warning: { height: 20, position: 'absolute', right: -3, top: -3, width: 20 },
});
