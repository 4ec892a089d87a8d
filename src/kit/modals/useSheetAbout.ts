import { useState } from 'react';

/** For a sheet about one of several things. It keeps its `subject` while it closes. `open` and `close` never change. */
export function useSheetAbout<Subject>() {
  const [sheet, setSheet] = useState<{ isOpen: boolean; subject?: Subject }>({ isOpen: false });
  const [acts] = useState(() => ({
    open: (subject: Subject) => setSheet({ isOpen: true, subject }),
    close: () => setSheet((present) => ({ ...present, isOpen: false })),
  }));
  return { ...sheet, ...acts };
}

export type SheetAbout<Subject> = ReturnType<typeof useSheetAbout<Subject>>;
