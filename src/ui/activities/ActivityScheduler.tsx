import { useEffect, useEffectEvent, useState } from 'react';
import { Text, View } from 'react-native';
import { now } from '@/common/dateUtils';
import { colors } from '@/common/styles/colors';
import { layoutConstants } from '@/common/styles/layoutConstants';
import { styleSheet } from '@/common/styles/styleSheet';
import { getStudentGroupNameArticle } from '@/common/utils';
import { ChipButton } from '@/kit/buttons/ChipButton';
import { BaseSpinner } from '@/kit/feedback/Spinner';
import type { ActivityDates } from '@/model/activities/dates';
import type { SyllabusInterval } from '@/model/records/syllabus';
import { DateField } from './DateField';

interface ActivitySchedulerProps {
  studentGroupSchedule: ActivityDates;
  /** The class, for the title. Without it and without a `customTitle` the form shows nothing. */
  selectedStudentGroupName?: string;
  customTitle?: string;
  customSubtitle?: string;
  /** The activity has opened: only its end can still be changed. */
  hasStarted?: boolean;
  /** The class has the activity already: new dates go to the school at once, so nobody can save them offline. */
  isEditingExistingActivity?: boolean;
  isOnline?: boolean;
  isSaving?: boolean;
  primaryColor?: string;
  /** The last day of this interval is the last that is offered. */
  syllabusInterval?: Pick<SyllabusInterval, 'endDate'> | null;
  /** Both callbacks get some moment of the chosen day. */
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
  const rowOf = (name: 'start' | 'end') => ({
    name,
    isOpen: openRow === name,
    onPress: () => setOpenRow(openRow === name ? null : name),
  });
  const present = now();
  const earliestEnd = startDate && startDate > present ? startDate : present;
  const proposeEnd = useEffectEvent(() => onChangeEndDate(earliestEnd));
  useEffect(() => {
    if (!endDate) proposeEnd();
  }, [endDate]);

  if (!className && !customTitle) return null;
  const what = isEditingExistingActivity ? 'Editar prazo' : 'Prazo';
  // At its end date the interval is over. Where that is midnight, the day before is its last one.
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
        <DateField
          {...look}
          {...rowOf('start')}
          date={startDate}
          icon="calendar-today"
          isLocked={hasStarted || isSaving}
          label="ABERTURA:"
          min={present}
          note={hasStarted ? '(já\u00A0iniciada)' : undefined}
          onChange={onChangeStartDate}
        />
        <DateField
          {...look}
          {...rowOf('end')}
          date={endDate}
          icon="calendar"
          isLocked={isSaving}
          label="ENCERRAMENTO:"
          min={earliestEnd}
          onChange={onChangeEndDate}
        />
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
  foot: { alignItems: 'center', justifyContent: 'center', minHeight: 44 },
});
