import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { useEffect, useEffectEvent, useState } from 'react';
import { Text, View } from 'react-native';
import { dayjs } from '@/common/dayjs';
import { colors } from '@/common/styles/colors';
import { layoutConstants } from '@/common/styles/layoutConstants';
import { styleSheet } from '@/common/styles/styleSheet';
import { getStudentGroupNameArticle } from '@/common/utils';
import { ChipButton } from '@/kit/buttons/ChipButton';
import { BaseSpinner } from '@/kit/feedback/Spinner';
import { DayPicker } from '@/kit/forms/DayPicker';
import { NativeTouchable } from '@/kit/touch/NativeTouchable';
import { useLineInView } from '@/kit/typing/useLineInView';
import type { ActivityDates } from '@/model/activities/dates';
import type { SyllabusInterval } from '@/model/records/syllabus';

interface ActivitySchedulerProps {
  studentGroupSchedule: ActivityDates;
  /** For the title. Without it and without one of its own the form shows nothing. */
  selectedStudentGroupName?: string;
  customTitle?: string;
  customSubtitle?: string;
  /** Its opening can't change any more. */
  hasStarted?: boolean;
  /** Its new dates go to the school at once, which needs a line. */
  isEditingExistingActivity?: boolean;
  isOnline?: boolean;
  isSaving?: boolean;
  primaryColor?: string;
  /** The last day of this period is the last that is offered. */
  syllabusInterval?: Pick<SyllabusInterval, 'endDate'> | null;
  /** Both get some moment of the chosen day. */
  onChangeStartDate(day: Date): void;
  onChangeEndDate(day: Date): void;
  onConfirm(): void;
}

const instructions = {
  started: 'Essa atividade já iniciou, e por isso você não pode mudar a data de início, mas pode alterar a de entrega.',
  toCome: 'Escolha quais as datas de início e de término dessa atividade para a turma:',
};

/** The days on which an activity opens and closes for one class. */
export function ActivityScheduler({
  studentGroupSchedule: { startDate, endDate },
  selectedStudentGroupName: className,
  customTitle,
  customSubtitle,
  hasStarted = false,
  isEditingExistingActivity = false,
  isOnline = false,
  isSaving = false,
  primaryColor,
  syllabusInterval,
  onChangeStartDate,
  onChangeEndDate,
  onConfirm,
}: ActivitySchedulerProps) {
  const [openRow, setOpenRow] = useState<'start' | 'end' | null>(null);
  const toggle = (row: 'start' | 'end') => setOpenRow(openRow === row ? null : row);
  const now = new Date();
  const earliestEnd = startDate && startDate > now ? startDate : now;
  const proposeEnd = useEffectEvent(() => onChangeEndDate(earliestEnd));
  useEffect(() => {
    if (!endDate) proposeEnd();
  }, [endDate]);

  if (!className && !customTitle) return null;
  const what = isEditingExistingActivity ? 'Editar prazo' : 'Prazo';
  // The period ends before its end date.
  const max = syllabusInterval ? new Date(syllabusInterval.endDate.getTime() - 1) : undefined;
  const look = { color: primaryColor, max };
  return (
    <View style={styles.form}>
      <Text accessibilityRole="header" style={styles.title} testID="title-text">
        {customTitle ?? `${what} para ${getStudentGroupNameArticle(className ?? '')} ${className}`}
      </Text>
      <Text style={styles.instruction} testID="instruction-text">
        {customSubtitle ?? (hasStarted ? instructions.started : instructions.toCome)}
      </Text>
      <View>
        <DateRow
          date={startDate}
          icon="calendar-today"
          isLocked={hasStarted || isSaving}
          isOpen={openRow === 'start'}
          label="ABERTURA:"
          note={hasStarted && <Text style={{ color: primaryColor }}>{' (já\u00A0iniciada)'}</Text>}
          onPress={() => toggle('start')}
          testID="touchable-start"
        />
        {openRow === 'start' && (
          <Month {...look} min={now} onChange={onChangeStartDate} testID="datepicker-start" value={startDate} />
        )}
        <DateRow
          date={endDate}
          icon="calendar"
          isLocked={isSaving}
          isOpen={openRow === 'end'}
          label="ENCERRAMENTO:"
          onPress={() => toggle('end')}
          testID="touchable-end"
        />
        {openRow === 'end' && (
          <Month {...look} min={earliestEnd} onChange={onChangeEndDate} testID="datepicker-end" value={endDate} />
        )}
      </View>
      <View style={styles.foot}>
        {isSaving ? (
          <BaseSpinner color={primaryColor} />
        ) : (
          <ChipButton
            color={primaryColor}
            disabled={!endDate || (isEditingExistingActivity && !isOnline)}
            label="Confirmar datas"
            onPress={() => {
              setOpenRow(null);
              onConfirm();
            }}
            size="LARGE"
          />
        )}
      </View>
    </View>
  );
}

interface DateRowProps {
  date: Date | null;
  icon: 'calendar' | 'calendar-today';
  isLocked: boolean;
  isOpen: boolean;
  label: string;
  note?: React.ReactNode;
  onPress(): void;
  testID: string;
}

const DateRow = ({ date, icon, isLocked, isOpen, label, note, onPress, testID }: DateRowProps) => (
  <NativeTouchable aria-expanded={isOpen} disabled={isLocked} onPress={onPress} testID={testID}>
    <View style={styles.row}>
      <MaterialCommunityIcons color={colors.NEUTRAL_XXDARK} name={icon} size={25} />
      <View style={styles.texts}>
        <Text style={styles.label}>
          {label}
          {note}
        </Text>
        <Text style={[styles.date, !date && styles.missing, isLocked && styles.dimmed]}>
          {date ? dayjs(date).format('dddd, D MMM') : 'Selecione'}
        </Text>
      </View>
    </View>
  </NativeTouchable>
);

/** It opens below the edge of a low screen. */
function Month({ testID, ...props }: React.ComponentProps<typeof DayPicker> & { testID: string }) {
  const { area } = useLineInView(true);
  return (
    <View {...area} testID={testID}>
      <DayPicker {...props} />
    </View>
  );
}

const styles = styleSheet.create({
  form: {
    alignSelf: 'center',
    gap: 16,
    maxWidth: layoutConstants.NARROW_CONTENT_WIDTH,
    padding: 16,
    paddingTop: 24,
    width: '100%',
  },
  title: { color: colors.NEUTRAL_XXDARK, fontFamily: 'Lato-Bold', fontSize: 22, textAlign: 'center' },
  instruction: { color: colors.NEUTRAL_XXDARK, fontFamily: 'Lato-Regular', fontSize: 16, textAlign: 'center' },
  row: { alignItems: 'center', flexDirection: 'row', gap: 16, minHeight: 55 },
  texts: { flex: 1 },
  label: { color: colors.NEUTRAL_XDARK, fontFamily: 'Lato-Bold', fontSize: 12 },
  date: { color: colors.NEUTRAL_XXDARK, fontFamily: 'Lato-Regular', fontSize: 16 },
  missing: { color: colors.RED, fontFamily: 'Lato-Bold' },
  dimmed: { opacity: 0.5 },
  foot: { alignItems: 'center', justifyContent: 'center', minHeight: 44 },
});
