import { sumBy } from 'es-toolkit';
import { View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';

interface StackedBarEntry {
  /** In any unit: its share of the sum is the length. */
  value: number;
  color: string;
}

/** Shares of a whole, from left to right. Each round end shows the colour of the next share behind it. */
export function StackedBar({ entries, height = 12 }: { entries: readonly StackedBarEntry[]; height?: number }) {
  const shown = entries.filter(({ value }) => value > 0);
  const sum = sumBy(shown, ({ value }) => value);
  return (
    <View style={[styles.bar, { borderRadius: height, height }]}>
      {shown.map(({ value, color }, index) => (
        <View
          key={color}
          style={{ backgroundColor: shown[index + 1]?.color ?? color, width: `${(100 * value) / sum}%` }}
        >
          <View
            style={[
              styles.share,
              { backgroundColor: color, borderBottomRightRadius: height / 2, borderTopRightRadius: height / 2 },
            ]}
          />
        </View>
      ))}
    </View>
  );
}

const styles = styleSheet.create({
  bar: { backgroundColor: colors.NEUTRAL_XLIGHT, flexDirection: 'row', overflow: 'hidden' },
  share: { flex: 1 },
});
