import type { ReactNode } from 'react';
import { Text, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { GradientChipButton } from '@/kit/buttons/GradientChipButton';
import { useSegmentFont } from '@/kit/contexts/SegmentContext';
import { BottomModal } from '@/kit/modals/BottomModal';

interface ExplanationModalProps {
  visible?: boolean;
  /** Called by the button, and when people dismiss the sheet. */
  onHide(): void;
  /** Here and below, a string gets the sheet's own text style. Anything else is drawn as it is. */
  title?: ReactNode;
  children?: ReactNode;
  confirmButtonText?: ReactNode;
  buttonColor?: string;
  /** Instead of `buttonColor`. */
  gradientColors?: readonly string[];
}

/** Explains a figure or a sentence of a report. */
export function ExplanationModal({
  visible = false,
  onHide,
  title,
  children,
  confirmButtonText = 'ENTENDI',
  buttonColor = colors.BLUE,
  gradientColors = [buttonColor, buttonColor],
}: ExplanationModalProps) {
  const fontFamily = useSegmentFont();
  const boldFamily = useSegmentFont('Bold');
  return (
    <BottomModal onDismissRequest={onHide} visible={visible}>
      <View style={styles.content}>
        {typeof title === 'string' ? (
          <Text accessibilityRole="header" style={[styles.title, { fontFamily: boldFamily }]}>
            {title}
          </Text>
        ) : (
          title
        )}
        {typeof children === 'string' ? <Text style={[styles.text, { fontFamily }]}>{children}</Text> : children}
        <GradientChipButton colors={gradientColors} onPress={onHide}>
          {typeof confirmButtonText === 'string' ? (
            <Text maxFontSizeMultiplier={1.3} style={[styles.label, { fontFamily: boldFamily }]}>
              {confirmButtonText}
            </Text>
          ) : (
            confirmButtonText
          )}
        </GradientChipButton>
      </View>
    </BottomModal>
  );
}

const styles = styleSheet.create({
  content: { gap: 16, padding: 24 },
  title: { color: colors.NEUTRAL_XXDARK, fontSize: 18, textAlign: 'center' },
  text: { color: colors.NEUTRAL_XXDARK, fontSize: 16, lineHeight: 22, textAlign: 'center' },
  label: { color: colors.NEUTRAL_LIGHTEST, fontSize: 14 },
});
