import { useState } from 'react';

/** For several sheets of one screen: a sheet opens only after the one before it has closed. */
export function useOneAtATime<Name extends string>(wanted: Name | null) {
  const [shown, setShown] = useState(wanted);
  const [leaving, setLeaving] = useState<Name | null>(null);
  if (!leaving && wanted !== shown) {
    setLeaving(shown);
    setShown(shown ? null : wanted);
  }
  return (name: Name) => ({
    visible: name === shown,
    onHide: () => setLeaving((present) => (present === name ? null : present)),
  });
}
