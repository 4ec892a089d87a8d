import { useRef } from 'react';
import { ScrollView, type ScrollViewInstance, type ScrollViewProps } from 'react-native';
import { styleSheet } from '@/common/styles/styleSheet';
import { KeyboardRoom } from '../typing/KeyboardRoom';

/** Scrolls a form above the keyboard, to the field in which somebody writes. */
export function FormScroll(props: ScrollViewProps) {
  const scrollView = useRef<ScrollViewInstance>(null);
  return (
    <KeyboardRoom scrollView={scrollView} style={styles.filled}>
      <ScrollView ref={scrollView} keyboardShouldPersistTaps="handled" {...props} />
    </KeyboardRoom>
  );
}

const styles = styleSheet.create({ filled: { flex: 1 } });
