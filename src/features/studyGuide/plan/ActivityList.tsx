/*
 * Draws a heading with one underlined word and, below it, a card for each step, keyed by the
 * step's id. Colour, plan id and finish callback go unchanged to each card.
 */
import { Text, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import type { ShownActivity } from '@/model/studyGuide/joinWeek';
import { StudyPlanActivityCardContainer } from './StudyPlanActivityCardContainer';

interface ActivityListProps {
  title: string;
  /** Underlined in the colour of the list. */
  titleHighlightedWord: string;
  activities: readonly ShownActivity[];
  color: string;
  studyPlanId: string;
  onFinishActivity?(activityId: string): void;
}

/** The steps of a day that are of one kind. */
export function ActivityList({ title, titleHighlightedWord, activities, ...card }: ActivityListProps) {
  // 'Treino básico (1/3)' split at 'básico' gives 'Treino ' and ' (1/3)', and the word is drawn
  // between them. It must occur exactly once in the title, because any text after a second
  // occurrence is dropped.
  const [before, after] = title.split(titleHighlightedWord);
  return (
    <View style={styles.list}>
      <Text accessibilityRole="header" style={styles.title}>
        {before}
        <Text style={[styles.highlighted, { textDecorationColor: card.color }]}>{titleHighlightedWord}</Text>
        {after}
      </Text>
      {activities.map((activity) => (
        <StudyPlanActivityCardContainer key={activity.activityId} {...card} activity={activity} />
      ))}
    </View>
  );
}

const styles = styleSheet.create({
  list: { gap: 12 },
  title: { color: colors.NEUTRAL_XXDARK, fontFamily: 'Lato-Bold', fontSize: 16 },
  highlighted: { textDecorationLine: 'underline' },
});
