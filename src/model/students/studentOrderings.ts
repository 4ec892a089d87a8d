import { makeSortable } from '@/common/stringUtils';
import { getStudentDeliveryRate, type StudentWithDeliveries } from './deliveries';

/** One way to order a list, with its keys and their directions as `orderBy` takes them. */
export interface Ordering<Item> {
  key: string;
  label: string;
  /** The title under which the menu lists this ordering. */
  section: string;
  /** An item for which an iteratee gives null counts as the largest. */
  iteratees: ((item: Item) => string | number | boolean | null)[];
  iterateeOrders: ('asc' | 'desc')[];
}

type StudentOrdering = Ordering<StudentWithDeliveries>;

const nameIteratee = ({ name }: StudentWithDeliveries) => makeSortable(name);
const byRate = [getStudentDeliveryRate, nameIteratee];

/** Lists of students are sorted by the first one until somebody chooses another. */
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
