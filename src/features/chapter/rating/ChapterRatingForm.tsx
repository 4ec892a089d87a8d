import { useContext } from 'react';
import { Image, Text, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { layoutConstants } from '@/common/styles/layoutConstants';
import { styleSheet } from '@/common/styles/styleSheet';
import womanTypingOnComputer from '@/img/womanTypingOnComputer.png';
import { ChipButton } from '@/kit/buttons/ChipButton';
import { SegmentContext } from '@/kit/contexts/SegmentContext';
import { ClosedWhileSending } from '@/kit/forms/ClosedWhileSending';
import { MultipleSelectionButtons } from '@/kit/forms/MultipleSelectionButtons';
import { TextInput } from '@/kit/forms/TextInput';
import { getCriteriaButtons } from './criteria';
import { RatingSection } from './RatingSection';

/** Holds the texts of the chosen criteria, in the order in which they were chosen. */
export interface Opinion {
  likes: string[];
  dislikes: string[];
  comment: string;
}

interface ChapterRatingFormProps {
  opinion: Opinion;
  onChange(changed: Partial<Opinion>): void;
  hasAnyFieldFilled: boolean;
  isSending: boolean;
  onSend(): void;
}

const invitations = {
  initial: 'Compartilhe suas percepções sobre o material impresso e digital!',
  final: 'Você faz parte da Vantel, compartilhe suas percepções!',
};

export function ChapterRatingForm(props: ChapterRatingFormProps) {
  const { opinion, onChange, hasAnyFieldFilled, isSending, onSend } = props;
  const segment = useContext(SegmentContext);
  const { liked, disliked } = getCriteriaButtons(segment);
  return (
    <>
      <View style={styles.banner}>
        {/* Larger letters would have no room beside the picture. */}
        <Text maxFontSizeMultiplier={1.3} style={styles.invitation}>
          {invitations[segment]}
        </Text>
        <Image source={womanTypingOnComputer} style={styles.woman} />
      </View>
      <ClosedWhileSending isSending={isSending} style={styles.form}>
        <RatingSection icon="heart-outline" title="O que você mais gostou?">
          <MultipleSelectionButtons
            buttons={liked}
            selectedOptionsIds={opinion.likes}
            setSelectedOptionsIds={(likes) => onChange({ likes })}
          />
        </RatingSection>
        <RatingSection icon="lightbulb-outline" title="O que você acha que pode melhorar?">
          <MultipleSelectionButtons
            buttons={disliked}
            selectedOptionsIds={opinion.dislikes}
            setSelectedOptionsIds={(dislikes) => onChange({ dislikes })}
          />
        </RatingSection>
        <RatingSection icon="message-text-outline" title="Deixe um comentário">
          <TextInput
            accessibilityLabel="Comentário"
            extraStyles={styles.comment}
            isExpandable
            onChange={(comment) => onChange({ comment })}
            placeholder="Conte mais detalhes dos pontos que gostou ou que precisam melhorar :) (opcional)"
            value={opinion.comment}
          />
        </RatingSection>
        <ChipButton
          color={colors.BUTTON_BLUE_MEDIUM}
          disabled={!hasAnyFieldFilled}
          label="Enviar avaliação"
          loading={isSending}
          loadingLabel="Enviando"
          onPress={onSend}
          size="LARGE"
          testID="report-problem-modal-form-btn"
        />
      </ClosedWhileSending>
    </>
  );
}

const styles = styleSheet.create({
  banner: {
    backgroundColor: colors.BUTTON_BLUE_LIGHTEST,
    flexDirection: 'row',
    justifyContent: 'center',
    minHeight: 179,
    paddingHorizontal: 8,
  },
  invitation: {
    alignSelf: 'center',
    color: colors.NEUTRAL_XXDARK,
    flexShrink: 1,
    fontFamily: 'Lato-Bold',
    fontSize: 18,
    maxWidth: 176,
    paddingVertical: 8,
  },
  woman: { alignSelf: 'flex-end', flexShrink: 0, height: 159, width: 201.5 },
  form: { alignSelf: 'center', gap: 32, maxWidth: layoutConstants.CHAPTER_RATING_WIDTH, padding: 16, width: '100%' },
  comment: {
    borderColor: colors.NEUTRAL_MEDIUM,
    borderRadius: 8,
    borderWidth: 1,
    fontSize: 16,
    lineHeight: 22,
    minHeight: 3 * 22 + 16,
    textAlignVertical: 'top',
  },
});
