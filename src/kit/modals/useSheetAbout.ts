import { useState } from 'react';

/** A sheet about one of several things. It still knows which while it leaves. Both functions stay the same. */
export function useSheetAbout<Subject>() {
  const [sheet, setSheet] = useState<{ isOpen: boolean; subject?: Subject }>({ isOpen: false });
  const [acts] = useState(() => ({
    open: (subject: Subject) => setSheet({ isOpen: true, subject }),
    close: () => setSheet((present) => ({ ...present, isOpen: false })),
  }));
  return { ...sheet, ...acts };
}

export type SheetAbout<Subject> = ReturnType<typeof useSheetAbout<Subject>>;
