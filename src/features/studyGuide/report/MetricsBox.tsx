/*
 * Shows one figure large, in the colour of its level, with the earlier figure in small type below.
 * Both go through formatShare, which gives null when there is no number, and only then does a
 * placeholder appear. A share of 0 is a number, so it is written as a percentage and not as
 * missing.
 */
import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import type { ComponentProps } from 'react';
import { Text, View } from 'react-native';
import { colors, StudyGuideColors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { useIsBigScreen } from '@/kit/contexts/OrientationContext';
import type { WeeklyMetric } from '@/model/records/materials';
import { getLevelColor } from '@/model/studyGuide/levelInfo';
import { formatShare } from './formatShare';

interface MetricsBoxProps {
  metric: string;
  /**
   * Limited to the names in the icon set, so a misspelt icon fails the type check.
   */
  icon: ComponentProps<typeof MaterialCommunityIcons>['name'];
  /**
   * A fraction with its level: 0.75 is written as 75 per cent. If absent, the box shows three
   * dashes.
   */
  now?: WeeklyMetric;
  /** The same figure of the latest earlier week that has a report. */
  before?: WeeklyMetric;
}

/** A figure of one week, and below it the same figure of an earlier week. */
export function MetricsBox({ metric, icon, now, before }: MetricsBoxProps) {
  // Only affects the text for a missing earlier figure, which moves to a line of its own on a
  // small screen.
  const isBig = useIsBigScreen();
  return (
    <View style={styles.box}>
      <MaterialCommunityIcons color={StudyGuideColors.BLUE} name={icon} size={24} />
      <Text maxFontSizeMultiplier={1.3} style={styles.metric}>
        {metric}
      </Text>
      <Text maxFontSizeMultiplier={1.3} style={[styles.value, { color: getLevelColor(now?.level) }]}>
        {formatShare(now?.value) ?? '---'}
      </Text>
      <Text style={styles.before}>
        {'Semana anterior: '}
        <Text style={{ color: getLevelColor(before?.level) }}>
          {formatShare(before?.value) ?? (isBig ? 'Sem dados' : '\nSem dados')}
        </Text>
      </Text>
    </View>
  );
}

/**
 * With flex 1, boxes side by side in a row get equal widths, however long their texts are.
 */
const styles = styleSheet.create({
  box: {
    alignItems: 'center',
    borderBottomWidth: 1,
    borderColor: colors.NEUTRAL_XDARK,
    borderTopWidth: 1,
    flex: 1,
    gap: 4,
    padding: 12,
  },
  metric: { color: colors.NEUTRAL_LIGHTEST, fontFamily: 'Lato-Bold', fontSize: 16 },
  value: { fontFamily: 'Lato-Bold', fontSize: 32 },
  before: { color: colors.NEUTRAL_LIGHTEST, fontFamily: 'Lato-Italic', fontSize: 14, textAlign: 'center' },
});
