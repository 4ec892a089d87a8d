import { useContext } from 'react';
import { TouchableOpacity, type TouchableOpacityProps } from 'react-native';
import { DialogContext } from '../contexts/DialogContext';

type StyledTouchableProps = Omit<TouchableOpacityProps, 'onPress'> & { onPress?: () => void };

/** For controls that are a box of their own in a row or a grid. It fades at once, and acts at once. */
export function StyledTouchable({ accessibilityRole = 'button', onPress, ...props }: StyledTouchableProps) {
  const dialog = useContext(DialogContext);
  return (
    <TouchableOpacity
      {...props}
      accessibilityRole={accessibilityRole}
      onPress={() => !dialog.hasJustCome() && onPress?.()}
    />
  );
}
