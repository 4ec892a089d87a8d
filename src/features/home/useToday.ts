import { useSyncExternalStore } from 'react';
import { dateString, now } from '@/common/dateUtils';
import { everySecond } from '@/ui/activities/everySecond';

/** "YYYY/MM/DD". Phones keep the home open for days: it must not go on with yesterday's date. */
export const useToday = () => useSyncExternalStore(everySecond, () => dateString(now()));
