import { cloneElement, type ReactNode } from 'react';
import { type StyleProp, Text, View, type ViewStyle } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import type { IconElement } from '../buttons/BaseButton';

interface EmptyScreenContentProps {
  icon: IconElement;
  children: ReactNode;
  style?: StyleProp<ViewStyle>;
  /** Moves the message, which stands a little above the middle. */
  messageContainerStyle?: StyleProp<ViewStyle>;
}

/** An icon above a message, where there is nothing to list. */
export const EmptyScreenContent = ({ icon, children, style, messageContainerStyle }: EmptyScreenContentProps) => (
  <View style={[styles.container, style]}>
    <View style={[styles.message, messageContainerStyle]}>
      {cloneElement(icon, { style: styles.icon })}
      {typeof children === 'string' ? <Text style={styles.text}>{children}</Text> : children}
    </View>
  </View>
);

const styles = styleSheet.create({
  container: { alignItems: 'center', flex: 1, justifyContent: 'center', paddingHorizontal: 16 },
  message: { alignItems: 'center', bottom: 45 },
  icon: { color: colors.NEUTRAL_LIGHT, fontSize: 84 },
  text: { color: colors.NEUTRAL_DARK, fontFamily: 'Lato-Bold', fontSize: 15, textAlign: 'center' },
});
