import { sumBy } from 'es-toolkit';
import { Text, View } from 'react-native';
import { pluralize } from '@/common/stringUtils';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { NativeTouchable } from '@/kit/touch/NativeTouchable';
import type { Syllabus } from '@/model/records/syllabus';
import { getPeriodName } from '@/model/syllabi/planningRows';

interface PeriodModalContentProps {
  syllabus: Pick<Syllabus, 'periods'>;
  primaryColor: string;
  /** From 0. */
  onChoose(periodIndex: number): void;
}

/** Asks into which period of the plan a chapter goes. */
export function PeriodModalContent({ syllabus, primaryColor, onChoose }: PeriodModalContentProps) {
  const periodName = getPeriodName(syllabus);
  return (
    <>
      <Text accessibilityRole="header" style={[styles.title, { color: primaryColor }]}>
        {`Em qual ${periodName.toLowerCase()} deseja adicionar?`}
      </Text>
      {syllabus.periods.map(({ chapterPlans }, index) => {
        const lessons = sumBy(chapterPlans, ({ duration }) => duration ?? 0);
        return (
          // biome-ignore lint/suspicious/noArrayIndexKey: periods are told apart by their place alone
          <NativeTouchable key={index} onPress={() => onChoose(index)} testID={`period-${index + 1}`}>
            <View style={styles.row}>
              <Text style={[styles.text, styles.bold]}>{`${index + 1}º ${periodName.toUpperCase()}`}</Text>
              <Text style={[styles.text, styles.counts]}>
                <Text style={styles.bold}>{chapterPlans.length}</Text>
                {` ${pluralize(chapterPlans.length, 'capítulo')} - `}
                <Text style={styles.bold}>{lessons}</Text>
                {` ${pluralize(lessons, 'aula')}`}
              </Text>
            </View>
          </NativeTouchable>
        );
      })}
    </>
  );
}

const styles = styleSheet.create({
  title: { fontFamily: 'Lato-Bold', fontSize: 18, marginBottom: 12, textAlign: 'center' },
  row: {
    alignItems: 'center',
    borderBottomColor: colors.NEUTRAL_LIGHT,
    borderBottomWidth: 1,
    columnGap: 12,
    flexDirection: 'row',
    justifyContent: 'space-between',
    minHeight: 60,
    paddingVertical: 8,
  },
  text: { color: colors.NEUTRAL_XXDARK, fontFamily: 'Lato-Regular', fontSize: 14 },
  bold: { fontFamily: 'Lato-Bold' },
  counts: { flexShrink: 1, textAlign: 'right' },
});
