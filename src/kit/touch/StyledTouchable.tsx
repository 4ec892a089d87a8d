import { useContext } from 'react';
import {
  type Insets,
  type StyleProp,
  TouchableOpacity,
  type TouchableOpacityProps,
  type ViewStyle,
} from 'react-native';
import { DialogContext } from '../contexts/DialogContext';
import { HitSlop } from './HitSlop';
import { useTouchRoom } from './useTouchRoom';

type StyledTouchableProps = Omit<TouchableOpacityProps, 'hitSlop' | 'onPress' | 'style'> & {
  style?: StyleProp<ViewStyle>;
  onPress?: () => void;
  /** As of `NativeTouchable`. */
  hasNeighbours?: boolean;
  /** In place of a whole fingertip's. */
  hitSlop?: Insets;
};

/** For controls that are a box of their own in a row or a grid. It fades at once, and acts at once. */
export function StyledTouchable({
  accessibilityRole = 'button',
  children,
  hasNeighbours,
  hitSlop,
  onPress,
  ...props
}: StyledTouchableProps) {
  const dialog = useContext(DialogContext);
  const room = useTouchRoom({ hasNeighbours, onLayout: props.onLayout, style: props.style });
  const around = hitSlop ?? room.hitSlop;
  return (
    <TouchableOpacity
      {...props}
      {...room}
      accessibilityRole={accessibilityRole}
      hitSlop={around}
      onPress={() => !dialog.hasJustCome() && onPress?.()}
    >
      <HitSlop around={around} style={props.style} />
      {children}
    </TouchableOpacity>
  );
}
