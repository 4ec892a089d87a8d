import { useContext, useEffect, useState } from 'react';
import { Keyboard, View, type ViewProps } from 'react-native';
import { styleSheet } from '@/common/styles/styleSheet';
import { SafeAreaInsetsContext } from '../contexts/SafeAreaInsetsContext';

/** Keeps its content clear of notches and system bars. The keyboard covers the bottom bar, so that margin goes then. */
export function SafeAreaView(props: ViewProps) {
  const { top, left, right, bottom } = useContext(SafeAreaInsetsContext);
  const [isKeyboardShown, setKeyboardShown] = useState(false);
  useEffect(() => {
    const subscriptions = [
      Keyboard.addListener('keyboardDidShow', () => setKeyboardShown(true)),
      Keyboard.addListener('keyboardDidHide', () => setKeyboardShown(false)),
    ];
    return () => {
      for (const subscription of subscriptions) subscription.remove();
    };
  }, []);

  const margins = {
    marginTop: top,
    marginLeft: left,
    marginRight: right,
    marginBottom: isKeyboardShown ? 0 : bottom,
  };
  return (
    <View style={[styles.filled, margins]}>
      <View {...props} />
    </View>
  );
}

const styles = styleSheet.create({ filled: { flex: 1 } });
