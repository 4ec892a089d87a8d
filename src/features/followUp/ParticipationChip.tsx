/*
 * Turns a delivery rate into a small chip with a word on it. The rate is mapped to a category, the
 * category is looked up among the delivery ranges, and the range found gives both the word and the
 * colour.
 */
import { Text } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { Chip } from '@/kit/buttons/Chip';
import { getStudentDeliveryCategory } from '@/model/students/deliveries';
import { deliveryRanges } from '@/ui/studentGroups/deliveryRanges';

interface ParticipationChipProps {
  /** From 0 to 1. For null there is no chip. */
  deliveryRate: number | null;
  /** For coloured backgrounds. */
  switchColors?: boolean;
}

/** Says whether a student hands in little, some or most of the work. */
export function ParticipationChip({ deliveryRate, switchColors = false }: ParticipationChipProps) {
  const category = getStudentDeliveryCategory(deliveryRate);
  const range = deliveryRanges.find(({ key }) => key === category);
  // Without a range for the category there is neither word nor colour to show, so nothing is
  // drawn.
  if (!range) return null;
  // The pair is text first, then background. Switching swaps the two, so the range's colour moves
  // from the chip to the word.
  const [text, background] = switchColors
    ? [range.color, colors.NEUTRAL_LIGHTEST]
    : [colors.NEUTRAL_LIGHTEST, range.color];
  return (
    <Chip backgroundColor={background} height={20} style={styles.chip} width="auto">
      <Text style={[styles.text, { color: text }]}>{range.participation.toLocaleUpperCase()}</Text>
    </Chip>
  );
}

/**
 * The minimum width gives chips with short words the same size; a longer word widens its chip up
 * to the width of the parent.
 */
const styles = styleSheet.create({
  chip: { alignSelf: 'flex-start', maxWidth: '100%', minWidth: 116, paddingHorizontal: 8 },
  text: { fontFamily: 'Lato-Bold', fontSize: 9, textAlign: 'center' },
});
