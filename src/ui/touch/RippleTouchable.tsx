import type { ReactElement } from 'react';
import { TouchableNativeFeedback, type TouchableOpacityProps, type ViewProps } from 'react-native';

export type RippleTouchableProps = Omit<TouchableOpacityProps, 'children' | 'style'> & {
  useForeground?: boolean;
  children: ReactElement<ViewProps>;
};

/** The toolkit writes its own test identifier and layout handler over those of the child, even when it has none. */
export const RippleTouchable = ({ children, ...props }: RippleTouchableProps) => (
  <TouchableNativeFeedback
    {...props}
    testID={props.testID ?? children.props.testID}
    onLayout={props.onLayout ?? children.props.onLayout}
  >
    {children}
  </TouchableNativeFeedback>
);
