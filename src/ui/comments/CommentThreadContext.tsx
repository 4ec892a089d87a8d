import { createContext, type ReactNode, useMemo } from 'react';
import { getSelectedSyllabusInterval } from '@/data/selectors/syllabusIntervals';
import { isSyllabusIntervalCurrent } from '@/model/syllabi/intervals';
import { useAppSelector } from '@/store/hooks';

/** Whether comments can be read, but not written. */
export const CommentThreadContext = createContext({ readOnly: false });

/** Nobody writes or deletes comments in an interval that is over, or has not begun. */
export function CommentThreadContextProvider({ children }: { children: ReactNode }) {
  const interval = useAppSelector(getSelectedSyllabusInterval);
  const readOnly = !interval || !isSyllabusIntervalCurrent(interval);
  return <CommentThreadContext value={useMemo(() => ({ readOnly }), [readOnly])}>{children}</CommentThreadContext>;
}
