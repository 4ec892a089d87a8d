import { isEqual } from 'es-toolkit';
import { useState } from 'react';

/** The first of records that say the same: whoever compares them sees no change. */
export function useUnchanged<Value>(value: Value): Value {
  const [known, setKnown] = useState(value);
  if (isEqual(known, value)) return known;
  setKnown(value);
  return value;
}
