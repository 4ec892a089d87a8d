import { View, type ViewProps } from 'react-native';
import { styleSheet } from '@/common/styles/styleSheet';
import { useSafeMargins } from './useSafeMargins';

/** Keeps its content clear of notches and system bars. */
export const SafeAreaView = (props: ViewProps) => (
  <View pointerEvents={props.pointerEvents} style={[styles.filled, useSafeMargins()]}>
    <View {...props} />
  </View>
);

const styles = styleSheet.create({ filled: { flex: 1 } });
