import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { Text, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { NativeTouchable } from '../touch/NativeTouchable';
import { ProgressBar } from './ProgressBar';

interface LabeledProgressBarProps {
  labelTitle: string;
  /** Null while nobody knows it. */
  numerator?: number | null;
  denominator: number;
  /** What is counted: "estudantes". */
  progressUnitLabel?: string;
  /** "7,50/10,00" in place of a percentage. */
  shouldDisplayAbsoluteValue?: boolean;
  /** "LIGHT" is for coloured backgrounds. */
  labelColorTheme?: 'DARK' | 'LIGHT';
  onTooltipPress?: () => void;
}

const themes = {
  DARK: { main: colors.NEUTRAL_XXDARK, unit: colors.NEUTRAL_DARK },
  LIGHT: { main: colors.NEUTRAL_LIGHTEST, unit: colors.NEUTRAL_LIGHT },
};

const withComma = (value: number) => value.toFixed(2).replace('.', ',');

function getValueText({ numerator, denominator, shouldDisplayAbsoluteValue }: LabeledProgressBarProps) {
  if (typeof numerator !== 'number' || !denominator) return '---';
  if (shouldDisplayAbsoluteValue) return `${withComma(numerator)}/${withComma(denominator)}`;
  return `${Math.round((numerator / denominator) * 100)}%`;
}

/** A bar that shows a share, with a title and the figures above it. */
export function LabeledProgressBar(props: LabeledProgressBarProps) {
  const { labelTitle, numerator, denominator, progressUnitLabel, labelColorTheme = 'DARK', onTooltipPress } = props;
  const { main, unit } = themes[labelColorTheme];
  const content = (
    <View>
      <View style={styles.label}>
        <Text style={[styles.title, { color: main }]}>{labelTitle}:</Text>
        <Text style={[styles.value, { color: main }]}>{getValueText(props)}</Text>
        {progressUnitLabel && (
          <Text
            style={[styles.unit, { color: unit }]}
          >{`(${numerator ?? 0}/${denominator} ${progressUnitLabel})`}</Text>
        )}
        {onTooltipPress && <MaterialCommunityIcons name="information-outline" size={17} color={main} />}
      </View>
      <ProgressBar
        progress={numerator ? numerator / denominator : 0}
        style={styles.fill}
        containerStyle={styles.track}
      />
    </View>
  );
  return onTooltipPress ? <NativeTouchable onPress={onTooltipPress}>{content}</NativeTouchable> : content;
}

const styles = styleSheet.create({
  label: { alignItems: 'center', columnGap: 8, flexDirection: 'row', flexWrap: 'wrap', marginBottom: 8 },
  title: { fontFamily: 'Lato-Bold', fontSize: 14 },
  value: { fontFamily: 'Lato-Regular', fontSize: 14 },
  unit: { fontFamily: 'Lato-Italic', fontSize: 14 },
  track: { backgroundColor: colors.NEUTRAL_XLIGHT, borderRadius: 5, height: 10, marginBottom: 10, width: 160 },
  fill: { backgroundColor: colors.SUCCESS_GREEN, borderRadius: 5 },
});
