import { makeSortable } from '@/common/stringUtils';
import { getStudentDeliveryRate, type StudentWithDeliveries } from './deliveries';

/** One way to order a list, with its keys and their directions as `orderBy` takes them. */
export interface Ordering<Item> {
  key: string;
  label: string;
  /** Title of the group in which it is offered. */
  section: string;
  /** One that gives null stands as the largest. */
  iteratees: ((item: Item) => string | number | boolean | null)[];
  iterateeOrders: ('asc' | 'desc')[];
}

type StudentOrdering = Ordering<StudentWithDeliveries>;

const nameIteratee = ({ name }: StudentWithDeliveries) => makeSortable(name);
const byRate = [getStudentDeliveryRate, nameIteratee];

/** The first is that of a list that opens. */
export const availableStudentOrderings: readonly [StudentOrdering, ...StudentOrdering[]] = [
  { key: 'aToZ', label: 'A-Z', section: 'Ordem alfabética', iteratees: [nameIteratee], iterateeOrders: ['asc'] },
  { key: 'zToA', label: 'Z-A', section: 'Ordem alfabética', iteratees: [nameIteratee], iterateeOrders: ['desc'] },
  {
    key: 'deliveryRateDesc',
    label: 'Maior porcentagem de entrega',
    section: 'Entregas',
    iteratees: byRate,
    iterateeOrders: ['desc', 'asc'],
  },
  {
    key: 'deliveryRateAsc',
    label: 'Menor porcentagem de entrega',
    section: 'Entregas',
    iteratees: byRate,
    iterateeOrders: ['asc', 'asc'],
  },
];
