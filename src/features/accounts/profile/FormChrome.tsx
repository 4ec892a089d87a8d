import type { ReactNode } from 'react';
import { ScrollView, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { BackButton } from '@/ui/buttons';
import { Header } from '@/ui/headers/Header';

type FormChromeProps = { title: string; onBackPress(): void; children: ReactNode };

/** A whole screen around a form. */
export const FormChrome = ({ title, onBackPress, children }: FormChromeProps) => (
  <View style={styles.screen}>
    <Header
      bgColor={colors.VANTEL_PURPLE}
      leftComponent={<BackButton color={colors.NEUTRAL_LIGHTEST} onPress={onBackPress} />}
      textColor={colors.NEUTRAL_LIGHTEST}
    >
      {title}
    </Header>
    {children}
  </View>
);

export const FormScroll = ({ children }: { children: ReactNode }) => (
  <ScrollView automaticallyAdjustKeyboardInsets keyboardShouldPersistTaps="handled">
    {children}
  </ScrollView>
);

const styles = styleSheet.create({ screen: { backgroundColor: colors.NEUTRAL_LIGHTEST, flex: 1 } });
