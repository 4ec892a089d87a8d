import { groupBy } from 'es-toolkit';
import { pluralize } from '@/common/stringUtils';
import { getAverageActivityDeliveryRate } from '@/model/activities/deliveries';
import type { Activity } from '@/model/records/activity';
import { getSyllabusStudentGroups } from '@/model/syllabi/classes';
import { type Information, SimpleSummaryCardContent } from '@/ui/studentGroups/SummaryCards';
import type { SyllabusWithClasses } from './SyllabiList';

/** How much of its recent homework each class delivered. */
export function ActivityHistory({ syllabus, homeworks }: { syllabus: SyllabusWithClasses; homeworks: Activity[] }) {
  const homeworksByGroupId: Partial<Record<string, Activity[]>> = groupBy(
    homeworks,
    ({ studentGroupId }) => studentGroupId ?? '',
  );
  const figures = getSyllabusStudentGroups(syllabus).map(({ id, name }): Information => {
    const ofClass = homeworksByGroupId[id] ?? [];
    const count = ofClass.length;
    return {
      label: name,
      information: `${Math.round(100 * getAverageActivityDeliveryRate(ofClass))}%`,
      subtitle: count
        ? `${count} ${pluralize(count, 'atividade encerrada', 'atividades encerradas')}`
        : 'sem atividades encerradas',
      greyedOut: count === 0,
    };
  });
  return (
    <SimpleSummaryCardContent
      title="HISTÓRICO DE ATIVIDADES"
      subtitle="As turmas entregaram as atividades nos últimos 60 dias?"
      additionalInformationLabel="Porcentagem de entrega por turma:"
      additionalInformation={figures}
      callToAction="VER TODAS AS ATIVIDADES"
      color={syllabus.color}
    />
  );
}
