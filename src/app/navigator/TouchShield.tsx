import { useEffect, useState } from 'react';
import { PassingShield } from '@/kit/touch/PassingShield';
import type { Stop } from '@/platform/listeners';

/** Catches touches for a moment after each change of screen: a double tap would also press on the new screen. */
export function TouchShield({ onChange }: { onChange(run: () => void): Stop }) {
  const [changes, setChanges] = useState(0);
  useEffect(() => onChange(() => setChanges((count) => count + 1)), [onChange]);
  return changes > 0 && <PassingShield key={changes} />;
}
