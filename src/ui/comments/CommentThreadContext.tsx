import { createContext, type ReactNode, useMemo } from 'react';
import { getSelectedSyllabusInterval } from '@/data/selectors/syllabusIntervals';
import { isSyllabusIntervalCurrent } from '@/model/syllabi/intervals';
import { useAppSelector } from '@/store/hooks';

/** Whether comments may be read only. */
export const CommentThreadContext = createContext({ readOnly: false });

/** Nobody writes or deletes in a school year that is over, or has not begun. */
export function CommentThreadContextProvider({ children }: { children: ReactNode }) {
  const interval = useAppSelector(getSelectedSyllabusInterval);
  const readOnly = !interval || !isSyllabusIntervalCurrent(interval);
  return <CommentThreadContext value={useMemo(() => ({ readOnly }), [readOnly])}>{children}</CommentThreadContext>;
}
