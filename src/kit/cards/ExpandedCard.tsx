import type { ReactNode } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';

/** A card as large as its parent, for one exercise or one page of a chapter. */
export const ExpandedCard = ({ children, extraStyle }: { children: ReactNode; extraStyle?: StyleProp<ViewStyle> }) => (
  <View style={[styles.card, extraStyle]}>{children}</View>
);

const styles = styleSheet.create({
  card: {
    backgroundColor: colors.NEUTRAL_LIGHTEST,
    flex: 1,
    margin: 0,
    overflow: 'hidden',
    shadowColor: colors.NEUTRAL_DARKEST,
    shadowOffset: { width: -1, height: 2 },
    shadowOpacity: 0.3,
  },
});
