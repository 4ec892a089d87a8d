import { memo } from 'react';
import type { SchedulableClass } from '@/model/activities/groupSchedules';
import type { StudentGroupSchedule } from '@/model/records/activity';
import { DateRangeIndicator } from '@/ui/activities/DateRangeIndicator';
import type { HomeworkSchedulingProps } from '../pageProps';
import { ChoiceLine, choiceText, StudentsLine } from './ChoiceLine';
import { SchoolClassSchedulingOption } from './SchoolClassSchedulingOption';

interface ScheduledClassProps extends Pick<HomeworkSchedulingProps, 'onChangeEndDate' | 'primaryColor'> {
  group: SchedulableClass;
  schedule?: StudentGroupSchedule;
  onEditDates(group: SchedulableClass): void;
  onEditStudents(group: SchedulableClass): void;
}

/** One class, with its dates and students once it gets the homework. A date of another class draws nothing here. */
export const ScheduledClass = memo(function ScheduledClass({
  group,
  schedule,
  primaryColor,
  onChangeEndDate,
  onEditDates,
  onEditStudents,
}: ScheduledClassProps) {
  const isScheduled = Boolean(schedule?.startDate && schedule.endDate);
  const editDates = () => onEditDates(group);
  return (
    <SchoolClassSchedulingOption
      onCancel={() => onChangeEndDate(group, null)}
      onPress={editDates}
      primaryColor={primaryColor}
      selected={isScheduled}
      studentGroupName={group.name}
    >
      {schedule && isScheduled && (
        <>
          <ChoiceLine editLabel={`Editar datas de ${group.name}`} icon="calendar-today" onEdit={editDates}>
            <DateRangeIndicator
              alwaysShowBothDates
              endDate={schedule.endDate}
              showWeekday
              startDate={schedule.startDate}
              textStyle={choiceText}
            />
          </ChoiceLine>
          <StudentsLine className={group.name} chosen={schedule} onEdit={() => onEditStudents(group)} />
        </>
      )}
    </SchoolClassSchedulingOption>
  );
});
