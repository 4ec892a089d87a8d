import { sumBy } from 'es-toolkit';
import { Text, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';

export interface StackedBarEntry {
  /** In any unit: a value that is half of the sum fills half of the bar. */
  value: number;
  color: string;
  /** Stands at the end of the share. A text that is longer than the share goes on beyond it. */
  customText?: string;
  textColor?: string;
}

interface StackedBarProps {
  entries: readonly StackedBarEntry[];
  height?: number;
  textFontSize?: number;
}

/** Shares of a whole, from left to right. Each round end shows the colour of the next share behind it. */
export function StackedBar({ entries, height = 12, textFontSize }: StackedBarProps) {
  const sum = sumBy(entries, ({ value }) => value) || 1;
  const getLength = (value: number) => `${(100 * value) / sum}%` as const;
  const shown = entries.filter(({ value }) => value > 0);
  return (
    <View style={[styles.bar, { borderRadius: height, height }]}>
      {shown.map(({ value, color }, index) => (
        <View key={color} style={{ backgroundColor: shown[index + 1]?.color ?? color, width: getLength(value) }}>
          <View
            style={[
              styles.share,
              { backgroundColor: color, borderBottomRightRadius: height / 2, borderTopRightRadius: height / 2 },
            ]}
          />
        </View>
      ))}
      {entries.map(
        ({ value, color, customText, textColor }, index) =>
          customText !== undefined && (
            <View
              key={color}
              style={[
                styles.label,
                {
                  left: getLength(sumBy(entries.slice(0, index), (before) => before.value)),
                  minWidth: getLength(value),
                },
              ]}
            >
              <Text
                maxFontSizeMultiplier={1.3}
                numberOfLines={1}
                style={[styles.text, { color: textColor, fontSize: textFontSize }]}
              >
                {customText}
              </Text>
            </View>
          ),
      )}
    </View>
  );
}

const styles = styleSheet.create({
  bar: { backgroundColor: colors.NEUTRAL_XLIGHT, flexDirection: 'row', overflow: 'hidden' },
  share: { flex: 1 },
  label: { alignItems: 'flex-end', bottom: 0, justifyContent: 'center', position: 'absolute', top: 0 },
  text: { fontFamily: 'Lato-Bold', marginHorizontal: 8 },
});
