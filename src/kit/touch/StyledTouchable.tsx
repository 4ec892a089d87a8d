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
  /** True where other controls lie close by: touches just beside this one are meant for them. */
  hasNeighbours?: boolean;
  /** How far around the control touches count for it. Without it, as far as a fingertip needs. */
  hitSlop?: Insets;
};

/** For controls that are boxes in a row or a grid. It fades and acts at once, sooner than `NativeTouchable`. */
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
