import { orderBy, sumBy } from 'es-toolkit';
import type { Member } from '@/model/records/people';
import type { JoinedSyllabus } from '@/model/records/syllabus';
import { getStudentSyllabi, orderByKnowledgeAreaAndTitle } from '@/model/syllabi/filters';
import type { StudentWithDeliveriesBySyllabus } from './deliveries';
import type { Ordering } from './studentOrderings';

type Deliveries = Pick<StudentWithDeliveriesBySyllabus, 'deliveries'>;

/** How much of the ended homework a student delivered. */
interface DeliveryCount {
  delivered: number;
  total: number;
}

interface SyllabusOrdering extends Ordering<DeliveryCount> {
  abbreviatedLabel: string;
}

const hasHomework = ({ total }: DeliveryCount) => total !== 0;
export const getStudentSyllabusDeliveryRate = ({ delivered, total }: DeliveryCount) => (total ? delivered / total : 0);

const byDeliveryRate = { section: 'Entregas', iteratees: [hasHomework, getStudentSyllabusDeliveryRate] };

/** Syllabi without homework come last in both. */
export const availableSyllabusOrderings: readonly SyllabusOrdering[] = [
  {
    ...byDeliveryRate,
    key: 'byDeliveryRateDec',
    label: 'Maior porcentagem de entrega',
    abbreviatedLabel: 'Maior %',
    iterateeOrders: ['desc', 'desc'],
  },
  {
    ...byDeliveryRate,
    key: 'byDeliveryRateInc',
    label: 'Menor porcentagem de entrega',
    abbreviatedLabel: 'Menor %',
    iterateeOrders: ['desc', 'asc'],
  },
];

export function getSyllabusDeliveries({ deliveries }: Deliveries, syllabusId: string): DeliveryCount {
  const { deliveredHomeworkIds = [], notDeliveredHomeworkIds = [] } = deliveries.get(syllabusId) ?? {};
  const delivered = deliveredHomeworkIds.length;
  return { delivered, total: delivered + notDeliveredHomeworkIds.length };
}

/** Over all syllabi. */
export function getTotalDeliveries(student: Deliveries): DeliveryCount {
  const ofSyllabi = [...student.deliveries.keys()].map((id) => getSyllabusDeliveries(student, id));
  return {
    delivered: sumBy(ofSyllabi, ({ delivered }) => delivered),
    total: sumBy(ofSyllabi, ({ total }) => total),
  };
}

type AnySyllabus = Pick<JoinedSyllabus, 'id' | 'studentGroupIds' | 'subjects' | 'title'>;

/** The syllabi of the student's classes: by subject, and before that by how much was delivered if an ordering says so. */
export function getSyllabiWithDeliveries<S extends AnySyllabus>(
  student: Deliveries & Pick<Member, 'studentGroupIds'>,
  syllabi: readonly S[],
  ordering?: SyllabusOrdering,
) {
  const bySubject = orderByKnowledgeAreaAndTitle(getStudentSyllabi(syllabi, student)).map((syllabus) => ({
    ...syllabus,
    ...getSyllabusDeliveries(student, syllabus.id),
  }));
  return ordering ? orderBy(bySubject, ordering.iteratees, ordering.iterateeOrders) : bySubject;
}
