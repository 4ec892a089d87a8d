import { cloneElement, type ReactElement } from 'react';
import { type StyleProp, Text, type TextStyle, View, type ViewStyle } from 'react-native';
import { styleSheet } from '@/common/styles/styleSheet';
import { NativeTouchable } from '../touch/NativeTouchable';

export type IconButtonProps = {
  onPress?: () => void;
  onLongPress?: () => void;
  color?: string;
  /** While disabled. Without it the colour stays, and only fades. */
  disabledColor?: string;
  disabled?: boolean;
  size?: number;
  /** Of the row that holds the icon and the text. */
  style?: StyleProp<ViewStyle>;
  /** Stands right of the icon. */
  text?: string;
  accessibilityLabel?: string;
  testID?: string;
};

export type BaseIconButtonProps = IconButtonProps & {
  getIcon: (look: { color: string; size: number }) => ReactElement<{ style?: StyleProp<TextStyle> }>;
  /** True for a picture, which keeps its own height. An icon from an icon font gets the height `size`. */
  isIconImage?: boolean;
};

/** A small icon to touch, in headers, toolbars and video players. */
export function BaseIconButton({
  getIcon,
  isIconImage = false,
  onPress,
  onLongPress,
  color: plainColor = '#fff',
  disabledColor = plainColor,
  disabled = false,
  size = 24,
  style,
  text,
  accessibilityLabel,
  testID,
}: BaseIconButtonProps) {
  const color = disabled ? disabledColor : plainColor;
  const icon = getIcon({ color, size });
  return (
    <NativeTouchable
      accessibilityLabel={accessibilityLabel || undefined}
      disabled={disabled}
      fades
      fireOnPressImmediately
      onLongPress={onLongPress}
      onPress={onPress}
      testID={testID || undefined}
    >
      <View style={[styles.defaultContainerStyle, style, disabled && styles.disabled]}>
        <View style={styles.icon}>
          {isIconImage ? icon : cloneElement(icon, { style: [{ height: size }, icon.props.style] })}
        </View>
        {!!text && <Text style={[styles.text, { color }]}>{text}</Text>}
      </View>
    </NativeTouchable>
  );
}

const styles = styleSheet.create({
  defaultContainerStyle: { alignItems: 'center', flexDirection: 'row', height: 30 },
  disabled: { opacity: 0.5 },
  icon: { alignItems: 'center', width: 45 },
  text: { fontFamily: 'Lato-Bold', fontSize: 12 },
});
