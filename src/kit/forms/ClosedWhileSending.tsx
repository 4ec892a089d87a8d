import { createContext, type ReactNode, useContext, useEffect } from 'react';
import { Keyboard, type StyleProp, View, type ViewStyle } from 'react-native';

const IsClosedContext = createContext(false);

/** Whether people can type in a text field now. To ignore touches is not enough: the Tab key leads to a field, too. */
export const useIsEditable = (isMeantToBe = true) => !useContext(IsClosedContext) && isMeantToBe;

interface ClosedWhileSendingProps {
  isSending: boolean;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}

/** Closes all fields in it while they are being sent: what somebody adds meanwhile would not be sent. */
export function ClosedWhileSending({ isSending, style, children }: ClosedWhileSendingProps) {
  useEffect(() => {
    if (isSending) Keyboard.dismiss();
  }, [isSending]);
  return (
    <IsClosedContext value={isSending}>
      <View pointerEvents={isSending ? 'none' : 'auto'} style={style}>
        {children}
      </View>
    </IsClosedContext>
  );
}
