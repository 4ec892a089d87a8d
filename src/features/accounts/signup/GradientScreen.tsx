import { LinearGradient } from 'expo-linear-gradient';
import type { ReactNode } from 'react';
import { ScrollView } from 'react-native';
import { colors, loginGradientColors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { getTopPadding } from '@/kit/headers/getTopPadding';

/** For the questions before the steps, in white. */
export const GradientScreen = ({ children }: { children: ReactNode }) => (
  <LinearGradient colors={loginGradientColors} style={[styles.screen, { paddingTop: getTopPadding() }]}>
    <ScrollView contentContainerStyle={styles.content}>{children}</ScrollView>
  </LinearGradient>
);

const styles = styleSheet.create({
  // Seen through the lower end of the gradient, where white letters need it.
  screen: { backgroundColor: colors.DARK_BLUE, flex: 1 },
  content: { alignItems: 'center', flexGrow: 1, gap: 24, justifyContent: 'center', padding: 24 },
});
