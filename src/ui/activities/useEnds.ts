import { useSyncExternalStore } from 'react';
import { hasEnded } from '@/model/activities/lifeCycle';
import type { Activity } from '@/model/records/activity';
import { everySecond } from './everySecond';

/** Draws a student's list again when an activity in it ends: in these lists the store notes no end of an exam. */
export const useEnds = (activities: readonly Activity[] = []) =>
  useSyncExternalStore(everySecond, () => activities.filter(hasEnded).length);
