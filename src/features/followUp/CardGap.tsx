import { View } from 'react-native';
import { styleSheet } from '@/common/styles/styleSheet';

/** Between the cards of a list. */
export const CardGap = () => <View style={styles.gap} />;

const styles = styleSheet.create({ gap: { height: 16 } });
