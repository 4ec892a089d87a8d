import type { ReactNode } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import { colors } from '@/common/styles/colors';
import { dropShadow } from '@/common/styles/dropShadow';
import { styleSheet } from '@/common/styles/styleSheet';
import { NativeTouchable } from '../touch/NativeTouchable';

interface BasicCardProps {
  children: ReactNode;
  containerStyles?: StyleProp<ViewStyle>;
  /** Wins over `containerStyles`. */
  extraStyles?: StyleProp<ViewStyle>;
  onPress?: () => void;
  disabled?: boolean;
  testID?: string;
}

export function BasicCard({ children, containerStyles, extraStyles, onPress, disabled, testID }: BasicCardProps) {
  const card = (
    <View style={[styles.card, containerStyles, extraStyles]} testID={testID}>
      {children}
    </View>
  );
  if (!onPress) return card;
  return (
    <NativeTouchable disabled={disabled} onPress={onPress}>
      {card}
    </NativeTouchable>
  );
}

const styles = styleSheet.create({
  card: {
    backgroundColor: colors.NEUTRAL_LIGHTEST,
    borderRadius: 5,
    ...dropShadow({ opacity: 0.3 }),
  },
});
