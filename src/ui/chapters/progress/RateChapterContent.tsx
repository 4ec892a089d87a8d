import { useState } from 'react';
import { Keyboard, ScrollView, Text, View } from 'react-native';
import { emojis } from '@/common/emojis';
import { colors } from '@/common/styles/colors';
import { DEPRECATED_TextButton } from '@/kit/buttons/DEPRECATED_TextButton';
import { MultilineTextInput } from '@/kit/forms/MultilineTextInput';
import { StarRating } from '@/kit/forms/StarRating';
import { BottomModalFooter } from '@/kit/modals/BottomModalFooter';
import { useLineInView } from '@/kit/typing/useLineInView';
import { SheetCloseButton, sheetStyles } from './sheetParts';
import type { ChapterRatingOfTeacher } from './useChapterRating';

interface RateChapterContentProps {
  isSaving: boolean;
  onClose: () => void;
  onSend: () => void;
  primaryColor: string;
  rating: ChapterRatingOfTeacher;
}

function getPlaceholder(stars: number) {
  if (stars === 0) return 'Deixe seu comentário (opcional)';
  return stars === 5 ? 'Sugestões para este capítulo (opcional)' : 'O que poderia melhorar neste capítulo? (opcional)';
}

export function RateChapterContent({ isSaving, onClose, onSend, primaryColor, rating }: RateChapterContentProps) {
  const [isWriting, setWriting] = useState(false);
  const { area } = useLineInView(isWriting);
  return (
    <>
      <SheetCloseButton onPress={onClose} />
      <ScrollView keyboardShouldPersistTaps="handled" style={{ flexGrow: 0, flexShrink: 1 }}>
        <View onTouchEnd={Keyboard.dismiss} style={sheetStyles.middle}>
          <Text style={sheetStyles.emoji}>{emojis.starEyes}</Text>
          <Text style={sheetStyles.text}>Agora, conta para gente o que você achou do conteúdo deste capítulo</Text>
          <StarRating color={primaryColor} disabled={isSaving} onChange={rating.setStars} rating={rating.stars} />
        </View>
        <View {...area}>
          <MultilineTextInput
            accessibilityLabel="Comentário"
            onBlur={() => setWriting(false)}
            onChangeText={rating.setComment}
            onFocus={() => setWriting(true)}
            placeholder={getPlaceholder(rating.stars)}
            rendeBorderTop
            value={rating.comment}
          />
        </View>
      </ScrollView>
      <BottomModalFooter>
        <View />
        <DEPRECATED_TextButton
          disabled={rating.stars === 0}
          isLoading={isSaving}
          onPress={onSend}
          testID="save-chapter-rating-btn"
          text="ENVIAR"
          textColor={colors.BLUE_TWO}
        />
      </BottomModalFooter>
    </>
  );
}
