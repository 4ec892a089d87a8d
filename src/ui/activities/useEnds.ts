import { useSyncExternalStore } from 'react';
import { hasEnded } from '@/model/activities/lifeCycle';
import type { Activity } from '@/model/records/activity';
import { everySecond } from './everySecond';

/** Draws a list again when one of its activities ends: the store does not tell it of exams. */
export const useEnds = (activities: readonly Activity[] = []) =>
  useSyncExternalStore(everySecond, () => activities.filter(hasEnded).length);
