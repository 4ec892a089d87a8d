import type { ReactNode } from 'react';
import { type StyleProp, type TextStyle, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { ChipButton, type ChipButtonProps } from '@/kit/buttons/ChipButton';
import { FormScroll } from '@/kit/forms/FormScroll';
import { StyledText } from '../StyledText';
import { AuthenticationBasicScreen } from './AuthenticationBasicScreen';

interface AuthenticationStepContainerProps {
  title: string;
  subtitle?: string;
  subsubtitle?: string;
  titleStyle?: StyleProp<TextStyle>;
  subtitleStyle?: StyleProp<TextStyle>;
  /** From the bottom up: "Voltar" comes first. */
  buttonsData?: readonly (ChipButtonProps & { label: string })[];
  children?: ReactNode;
}

/** One step of the sign-up: its texts, fields and buttons. */
export const AuthenticationStepContainer = ({
  title,
  subtitle,
  subsubtitle,
  titleStyle,
  subtitleStyle,
  buttonsData = [],
  children,
}: AuthenticationStepContainerProps) => (
  <AuthenticationBasicScreen>
    <FormScroll contentContainerStyle={styles.content}>
      <StyledText accessibilityRole="header" cut="Bold" style={[styles.title, titleStyle]}>
        {title}
      </StyledText>
      {!!subtitle && <StyledText style={[styles.subtitle, subtitleStyle]}>{subtitle}</StyledText>}
      {!!subsubtitle && <StyledText style={styles.subtitle}>{subsubtitle}</StyledText>}
      {children}
      {buttonsData.length > 0 && (
        <View style={styles.buttons}>
          {buttonsData.map((button) => (
            <ChipButton key={button.label} allowFontScaling={false} size="LARGE" type="BORDERED" {...button} />
          ))}
        </View>
      )}
    </FormScroll>
  </AuthenticationBasicScreen>
);

const styles = styleSheet.create({
  content: { flexGrow: 1, paddingBottom: 24, paddingHorizontal: 24 },
  title: { color: colors.NEUTRAL_XXDARK, fontSize: 18, marginBottom: 16 },
  subtitle: { color: colors.NEUTRAL_XXDARK, fontSize: 14, lineHeight: 20, marginBottom: 16 },
  buttons: { flexDirection: 'column-reverse', flexGrow: 1, gap: 16, justifyContent: 'flex-start', paddingTop: 48 },
});
