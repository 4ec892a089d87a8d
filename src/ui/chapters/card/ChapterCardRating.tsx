import MaterialIcons from '@expo/vector-icons/MaterialIcons';
import { Text, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { StyledTouchable } from '@/kit/touch/StyledTouchable';
import type { ChapterTabKey } from '@/model/chapters/chapterTabs';
import type { PlannedDescription } from './ChapterCard';

export type OnChapterRatingPress = (
  chapterDescription: PlannedDescription,
  initialTab: ChapterTabKey,
  /** Where the button to rate was pressed, for analytics. */
  accessedFrom: string,
) => void;

interface ChapterRatingProps {
  isRated: boolean;
  isVertical: boolean;
  onPress: () => void;
}

export const ChapterRating = ({ isRated, isVertical, onPress }: ChapterRatingProps) => (
  <View style={isVertical ? styles.apart : styles.rating}>
    {isRated ? (
      <StyledTouchable onPress={onPress} style={styles.done}>
        <MaterialIcons name="check" size={16} color={colors.BUTTON_BLUE_MEDIUM} />
        <Text style={[styles.text, styles.link]}>Capítulo Avaliado</Text>
      </StyledTouchable>
    ) : (
      <Text style={styles.text}>
        O que está achando do capítulo?{' '}
        <Text accessibilityRole="link" onPress={onPress} style={styles.link}>
          Avaliar capítulo
        </Text>
      </Text>
    )}
  </View>
);

const styles = styleSheet.create({
  rating: { marginTop: 8 },
  apart: { marginVertical: 24 },
  done: { alignItems: 'center', alignSelf: 'flex-start', flexDirection: 'row', gap: 4 },
  text: { color: colors.NEUTRAL_XDARK, fontFamily: 'Lato-Regular', fontSize: 14 },
  link: { color: colors.BUTTON_BLUE_MEDIUM, fontFamily: 'Lato-Bold' },
});
