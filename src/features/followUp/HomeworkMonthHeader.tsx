/*
 * Draws the band above a month: its name, a line of details and a plus or minus sign.
 * HomeworkMonthHeader keeps the month number and the collapsed state for itself and passes the
 * remaining numbers to Details, which picks one of three texts. Neither holds state or handles
 * presses, so the caller has to do the collapsing.
 */
import { Text, View } from 'react-native';
import { dayjs } from '@/common/dayjs';
import { capitalize, formatPercentage, padDigits, pluralize } from '@/common/stringUtils';
import { colors } from '@/common/styles/colors';
import { layoutConstants } from '@/common/styles/layoutConstants';
import { styleSheet } from '@/common/styles/styleSheet';

interface HomeworkMonthHeaderProps {
  /** 1 to 12. */
  monthNumber: number;
  /**
   * At 0 the month is faded, the sign is left out and the other two numbers play no part.
   */
  homeworkCount: number;
  finishedHomeworkCount: number;
  /** How much of the ended homework was delivered, from 0 to 1. */
  deliveryAverage: number;
  isCollapsed: boolean;
}

/** A month above its homework. It counts the ended homework, or the open homework as long as none has ended. */
export const HomeworkMonthHeader = ({ monthNumber, isCollapsed, ...homework }: HomeworkMonthHeaderProps) => {
  const isEmpty = homework.homeworkCount === 0;
  // Months of a Date count from 0, hence the minus 1: monthNumber 3 gives index 2, which is
  // "Março". The year is arbitrary, since just the month name is printed. The sign is hidden from
  // screen readers, as it would be read out as a bare symbol.
  return (
    <View style={styles.band}>
      <View style={styles.row}>
        <View style={styles.texts}>
          <Text style={[styles.month, isEmpty && styles.faded]}>
            {capitalize(dayjs(new Date(2000, monthNumber - 1)).format('MMMM'))}
          </Text>
          <Details {...homework} />
        </View>
        {!isEmpty && (
          <Text aria-hidden style={styles.toggle} testID="month-header-toggle">
            {isCollapsed ? '+' : '\u2212'}
          </Text>
        )}
      </View>
    </View>
  );
};

/**
 * The order of the checks matters: an empty month also has 0 ended activities, so it must be
 * caught before the text for open homework, which would otherwise announce "00".
 */
function Details({
  homeworkCount,
  finishedHomeworkCount: finished,
  deliveryAverage,
}: Pick<HomeworkMonthHeaderProps, 'homeworkCount' | 'finishedHomeworkCount' | 'deliveryAverage'>) {
  if (homeworkCount === 0) {
    return (
      <Text style={[styles.details, styles.faded]} testID="month-header-details">
        Não houve atividades pelo Orvana
      </Text>
    );
  }
  // Nothing has ended, so the whole count is open: 2 activities give "02 atividades em aberto".
  if (finished === 0) {
    return (
      <Text style={styles.details} testID="month-header-details">
        <Bold>{padDigits(homeworkCount, 2)}</Bold> {pluralize(homeworkCount, 'atividade')} em aberto
      </Text>
    );
  }
  // The average is a fraction and is shown as a percentage: 0.756 becomes 75.6 and then "76%".
  // Both forms are passed to pluralize because both words change, as in "01 atividade encerrada".
  return (
    <Text style={styles.details} testID="month-header-details">
      <Bold>{padDigits(finished, 2)}</Bold> {pluralize(finished, 'atividade encerrada', 'atividades encerradas')}
      {' - Média de entrega: '}
      <Bold>{formatPercentage(100 * deliveryAverage)}</Bold>
    </Text>
  );
}

/**
 * Sets the font family alone: a Text inside a Text inherits size and colour from the one around
 * it. It takes a string, so numbers have to be formatted first.
 */
const Bold = ({ children }: { children: string }) => <Text style={styles.bold}>{children}</Text>;

const styles = styleSheet.create({
  band: { backgroundColor: colors.NEUTRAL_LIGHTEST, paddingHorizontal: 16, paddingVertical: 12 },
  row: {
    alignItems: 'center',
    alignSelf: 'center',
    flexDirection: 'row',
    gap: 16,
    maxWidth: layoutConstants.CONTENT_WIDTH,
    width: '100%',
  },
  texts: { flex: 1, gap: 4 },
  month: { color: colors.NEUTRAL_XXDARK, fontFamily: 'Lato-Bold', fontSize: 18 },
  details: { color: colors.NEUTRAL_XDARK, fontFamily: 'Lato-Regular', fontSize: 14 },
  bold: { fontFamily: 'Lato-Bold' },
  faded: { color: colors.NEUTRAL_DARK },
  toggle: { color: colors.NEUTRAL_XDARK, fontFamily: 'Lato-Regular', fontSize: 28 },
});
