import { orderBy, sumBy } from 'es-toolkit';
import type { Member } from '@/model/records/people';
import type { JoinedSyllabus } from '@/model/records/syllabus';
import { getStudentSyllabi, orderByKnowledgeAreaAndTitle } from '@/model/syllabi/filters';
import type { StudentWithDeliveriesBySyllabus } from './deliveries';
import type { Ordering } from './studentOrderings';

type Deliveries = Pick<StudentWithDeliveriesBySyllabus, 'deliveries'>;

/** How many of the ended activities a student delivered. */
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

/** In both orders, syllabi without ended activities come last. */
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

/** Adds up the activities of all syllabi. */
export function getTotalDeliveries(student: Deliveries): DeliveryCount {
  const ofSyllabi = [...student.deliveries.keys()].map((id) => getSyllabusDeliveries(student, id));
  return {
    delivered: sumBy(ofSyllabi, ({ delivered }) => delivered),
    total: sumBy(ofSyllabi, ({ total }) => total),
  };
}

type AnySyllabus = Pick<JoinedSyllabus, 'id' | 'studentGroupIds' | 'subjects' | 'title'>;

/** The syllabi of the student's classes, with what was delivered in each. Sorted by subject if `ordering` is absent. */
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
