import type { ReactNode } from 'react';
import { View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';

/** A frame around an answer or a comment. */
export const GrayBorderedCard = ({ children }: { children: ReactNode }) => <View style={styles.card}>{children}</View>;

const styles = styleSheet.create({
  card: {
    backgroundColor: colors.NEUTRAL_XXLIGHT,
    borderColor: colors.NEUTRAL_LIGHT,
    borderRadius: 4,
    borderWidth: 1,
    padding: 16,
  },
});
