import { now } from '@/common/dateUtils';

const NOVELTY_WINDOW = 90 * 86_400_000;

/** A date that cannot be read is not new; one in the future is. */
export const isExerciseNew = ({ createdAt }: { createdAt?: string | null }) =>
  now().getTime() - new Date(createdAt ?? Number.NaN).getTime() <= NOVELTY_WINDOW;
