import { LinearGradient } from 'expo-linear-gradient';
import type { ReactNode } from 'react';
import { ScrollView } from 'react-native';
import { colors, loginGradientColors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { getTopPadding } from '@/kit/headers/getTopPadding';

/** The background of the two questions with which a sign-up begins. Texts on it are white. */
export const GradientScreen = ({ children }: { children: ReactNode }) => (
  <LinearGradient colors={loginGradientColors} style={[styles.screen, { paddingTop: getTopPadding() }]}>
    <ScrollView contentContainerStyle={styles.content}>{children}</ScrollView>
  </LinearGradient>
);

const styles = styleSheet.create({
  // The lower end of the gradient lets this colour through: without it white letters could hardly be read.
  screen: { backgroundColor: colors.DARK_BLUE, flex: 1 },
  content: { alignItems: 'center', flexGrow: 1, gap: 24, justifyContent: 'center', padding: 24 },
});
