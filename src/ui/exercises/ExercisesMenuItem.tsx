import { memo } from 'react';
import { type Animated, Text, View } from 'react-native';
import { pluralize } from '@/common/stringUtils';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { useSegmentFont } from '@/kit/contexts/SegmentContext';
import { NativeTouchable } from '@/kit/touch/NativeTouchable';
import { PulsatingMenuItemShadow } from './PulsatingMenuItemShadow';

export type ExerciseAnswerStatus = 'answered' | 'not-answered';

/** The width of a button without and with its points, and the space on both sides of it. */
export const menuItemSizes = { circle: 40, withPoints: 100, margin: 4 };

interface ExercisesMenuItemProps {
  exerciseIndex: number;
  /** What the exercise is worth in an exam. */
  points?: number;
  isAnswered: boolean;
  isSelected: boolean;
  /** The student has tried to hand in, but the exercise still lacks an answer. */
  isHighlighted: boolean;
  onSelectExercise(index: number): void;
  pulse: Animated.Value;
}

const looks = {
  selected: { borderColor: colors.BUTTON_BLUE_MEDIUM, backgroundColor: colors.BUTTON_BLUE_LIGHTEST },
  answered: { borderColor: colors.BUTTON_BLUE_LIGHT, backgroundColor: colors.BUTTON_BLUE_LIGHTEST },
  plain: { borderColor: colors.BUTTON_BLUE_LIGHT, backgroundColor: colors.TRANSPARENT },
};

export const ExercisesMenuItem = memo(function ExercisesMenuItem({
  exerciseIndex,
  points,
  isAnswered,
  isSelected,
  isHighlighted,
  onSelectExercise,
  pulse,
}: ExercisesMenuItemProps) {
  const fontFamily = useSegmentFont('Bold');
  const pointsFont = useSegmentFont('BoldItalic');
  const number = exerciseIndex + 1;
  const pointsLabel = points === undefined ? null : getPointsLabel(points);
  const width = pointsLabel ? menuItemSizes.withPoints : menuItemSizes.circle;
  const color = isSelected ? colors.BUTTON_BLUE_MEDIUM : colors.BUTTON_BLUE_LIGHT;
  return (
    <NativeTouchable
      accessibilityLabel={`Ir para a questão ${number}${pointsLabel ? `, que vale ${pointsLabel}` : ''}`}
      accessibilityRole="button"
      accessibilityValue={isHighlighted ? { text: 'falta responder' } : undefined}
      aria-selected={isSelected}
      onPress={() => onSelectExercise(exerciseIndex)}
      testID={`exercise-menu-item-${exerciseIndex}`}
    >
      <View style={styles.slot}>
        {isHighlighted && (
          <PulsatingMenuItemShadow
            pulse={pulse}
            testID={`pulsating-menu-item-shadow-animation-${exerciseIndex}`}
            height={menuItemSizes.circle}
            width={width}
          />
        )}
        <View style={[styles.body, { width }, looks[isSelected ? 'selected' : isAnswered ? 'answered' : 'plain']]}>
          <Text maxFontSizeMultiplier={1.3} numberOfLines={1} style={[styles.number, { color, fontFamily }]}>
            {number}
            {!!pointsLabel && <Text style={[styles.points, { fontFamily: pointsFont }]}>{` (${pointsLabel})`}</Text>}
          </Text>
        </View>
        {isHighlighted && <View style={styles.dot} testID={`unanswered-exercise-indicator-${exerciseIndex}`} />}
      </View>
    </NativeTouchable>
  );
});

/** "1,5 ponto", "2 pontos". Rounded, as sums of decimals may come out as 0.30000000000000004. */
const getPointsLabel = (points: number) =>
  `${Number(points.toFixed(2))} ${pluralize(points, 'ponto')}`.replace('.', ',');

const styles = styleSheet.create({
  slot: { marginHorizontal: menuItemSizes.margin },
  body: {
    alignItems: 'center',
    borderRadius: menuItemSizes.circle,
    borderWidth: 2,
    flexDirection: 'row',
    height: menuItemSizes.circle,
    justifyContent: 'center',
    paddingHorizontal: 4,
  },
  number: { fontSize: 16 },
  points: { color: colors.NEUTRAL_XDARK, fontSize: 12 },
  dot: {
    backgroundColor: colors.FEEDBACK_DANGER_MEDIUM,
    borderColor: colors.NEUTRAL_LIGHTEST,
    borderRadius: 6,
    borderWidth: 1,
    height: 12,
    position: 'absolute',
    right: -2,
    top: -3,
    width: 12,
  },
});
