import { createContext, type ReactNode } from 'react';
import { englishSubjectId } from '@/model/subjects/knownSubjects';

/** Whether the chapter on screen teaches English. */
export const IsEnglishContext = createContext(false);

export const IsEnglishContextProvider = ({ subjectId, children }: { subjectId?: string; children: ReactNode }) => (
  <IsEnglishContext value={subjectId === englishSubjectId}>{children}</IsEnglishContext>
);
