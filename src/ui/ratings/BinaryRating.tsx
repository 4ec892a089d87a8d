/*
 * Draws a question with a yes and a no button, and reports a press through `onRate`. Nothing is
 * remembered here: the `rating` prop decides which button is filled, so a press shows only once
 * the parent passes the new value back. While `disabled`, the buttons are dimmed and take no
 * presses, and a notice above them asks the reader to connect.
 */
import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { Text, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { ScalableStyleSheet } from '@/common/styles/ScalableStyleSheet';
import { useSegmentFont } from '@/kit/contexts/SegmentContext';
import { NativeTouchable } from '@/kit/touch/NativeTouchable';

interface BinaryRatingProps {
  title: string;
  /** Null until the reader has rated. */
  rating?: boolean | null;
  /**
   * Also called when the option that is already chosen is pressed again.
   */
  onRate(rating: boolean): void;
  /** While there is no internet. */
  disabled?: boolean;
  scale?: number;
}

/**
 * The captions serve as React keys and must differ. To each `thumb` the drawing adds `-outline`
 * while it is not chosen, so an icon must exist under both names.
 */
const options = [
  { value: true, caption: 'SIM', thumb: 'thumb-up', color: colors.GREEN, testID: 'positively-rate-btn' },
  { value: false, caption: 'NÃO', thumb: 'thumb-down', color: colors.RED, testID: 'negatively-rate-btn' },
] as const;

/** Asks whether something helped. The parent has to keep the rating. */
export function BinaryRating({ title, rating, onRate, disabled = false, scale = 1 }: BinaryRatingProps) {
  const styles = sheet.get(scale);
  // The font comes from a hook at each drawing, so it can't stand in the sheet, which is made once
  // when the module loads.
  const regular = { fontFamily: useSegmentFont() };
  const bold = { fontFamily: useSegmentFont('Bold') };
  return (
    <View style={styles.container}>
      <Text style={[styles.title, bold]}>{title}</Text>
      <View style={styles.notice}>
        {disabled && <Text style={[styles.noticeText, regular]}>Conecte-se à internet para avaliar</Text>}
      </View>
      <View style={[styles.options, disabled && styles.dimmed]}>
        {options.map(({ value, caption, thumb, color, testID }) => {
          // Compared strictly, because null and undefined must match neither option. A mere test
          // for a falsy rating would fill NÃO before the reader has rated.
          const isChosen = rating === value;
          return (
            <NativeTouchable
              key={caption}
              accessibilityRole="button"
              aria-selected={isChosen}
              disabled={disabled}
              onPress={() => onRate(value)}
              testID={testID}
            >
              <View style={styles.option}>
                <View style={[styles.circle, isChosen && { backgroundColor: color }]}>
                  <MaterialCommunityIcons
                    name={isChosen ? thumb : `${thumb}-outline`}
                    color={isChosen ? colors.NEUTRAL_LIGHTEST : colors.NEUTRAL_XXDARK}
                    style={styles.icon}
                  />
                </View>
                <Text style={[styles.caption, regular]}>{caption}</Text>
              </View>
            </NativeTouchable>
          );
        })}
      </View>
    </View>
  );
}

/**
 * The circle is round because its radius of 20 is half its width and height of 40. Change the
 * three together.
 */
const sheet = ScalableStyleSheet.create({
  container: { alignItems: 'center', paddingTop: 25 },
  title: { color: colors.BLUE, fontSize: 16, textAlign: 'center' },
  // Keeps its height while it is empty, so that the options stay where they are.
  notice: { minHeight: 20 },
  noticeText: { color: colors.ERROR_RED, fontSize: 14, textAlign: 'center' },
  options: { flexDirection: 'row', marginBottom: 20, marginTop: 5 },
  dimmed: { opacity: 0.25 },
  option: { alignItems: 'center', paddingHorizontal: 15 },
  circle: {
    alignItems: 'center',
    borderColor: colors.NEUTRAL_DARK,
    borderRadius: 20,
    borderWidth: 1,
    height: 40,
    justifyContent: 'center',
    marginBottom: 6,
    width: 40,
  },
  icon: { fontSize: 22, top: 1 },
  caption: { color: colors.NEUTRAL_XXDARK, fontSize: 14 },
});
