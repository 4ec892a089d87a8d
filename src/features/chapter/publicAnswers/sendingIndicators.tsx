/*
 * Two cards that tell how far the reader's own answer is: one while it is being sent, and one for
 * a failure, which can be pressed to try again. Both only draw; the caller decides which to show
 * and what a retry does.
 */
import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { Text, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { ScalableStyleSheet } from '@/common/styles/ScalableStyleSheet';
import { GrayBorderedCard } from '@/kit/cards/GrayBorderedCard';
import { NativeTouchable } from '@/kit/touch/NativeTouchable';

/** In place of the reader's own answer, until the school has it. */
export const SubmittingMyAnswerIndicator = ({ fontScale }: { fontScale: number }) => (
  <GrayBorderedCard>
    <Text style={sheet.get(fontScale).text}>Enviando...</Text>
  </GrayBorderedCard>
);

/**
 * The whole card is the button. The icon's size is not in the style sheet, so it is scaled by
 * hand: a font scale of 1.5 makes it 48.
 */
export const FailedToSubmitMyAnswerIndicator = ({ fontScale, onRetry }: { fontScale: number; onRetry(): void }) => (
  <NativeTouchable onPress={onRetry}>
    <View>
      <GrayBorderedCard>
        <View style={sheet.get(fontScale).failed}>
          <MaterialCommunityIcons color={colors.BLUE_TWO} name="refresh" size={32 * fontScale} />
          <Text style={sheet.get(fontScale).text}>Erro no envio. Clique para tentar novamente</Text>
        </View>
      </GrayBorderedCard>
    </View>
  </NativeTouchable>
);

const sheet = ScalableStyleSheet.create({
  failed: { alignItems: 'center', gap: 8 },
  text: { color: colors.NEUTRAL_XDARK, fontFamily: 'Lato-Regular', fontSize: 16, textAlign: 'center' },
});
