import type { ReactElement } from 'react';
import {
  type Insets,
  TouchableNativeFeedback,
  TouchableOpacity,
  type TouchableOpacityProps,
  type ViewProps,
} from 'react-native';

export type RippleTouchableProps = Omit<TouchableOpacityProps, 'children' | 'style' | 'hitSlop'> & {
  hitSlop?: Insets;
  useForeground?: boolean;
  fades?: boolean;
  children: ReactElement<ViewProps>;
};

/** Passes on the child's test identifier and layout handler, which React Native would remove from the child. */
export const RippleTouchable = ({ children, fades = false, ...props }: RippleTouchableProps) =>
  fades ? (
    <TouchableOpacity {...props}>{children}</TouchableOpacity>
  ) : (
    <TouchableNativeFeedback
      {...props}
      testID={props.testID ?? children.props.testID}
      onLayout={props.onLayout ?? children.props.onLayout}
    >
      {children}
    </TouchableNativeFeedback>
  );
