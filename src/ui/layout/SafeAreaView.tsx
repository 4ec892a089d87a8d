import { useContext, useSyncExternalStore } from 'react';
import { View, type ViewProps } from 'react-native';
import { styleSheet } from '@/common/styles/styleSheet';
import * as keyboard from '@/platform/keyboard';
import { SafeAreaInsetsContext } from '../contexts/SafeAreaInsetsContext';

/** Keeps its content clear of notches and system bars. The keyboard covers the bottom bar, so that margin goes then. */
export function SafeAreaView(props: ViewProps) {
  const { top, left, right, bottom } = useContext(SafeAreaInsetsContext);
  const isKeyboardShown = useSyncExternalStore(keyboard.onChange, keyboard.getTop) !== null;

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
