import { isEqual } from 'es-toolkit';
import { useState } from 'react';

/** Gives the same object as before while the value says the same: whoever compares the objects sees no change. */
export function useUnchanged<Value>(value: Value): Value {
  const [known, setKnown] = useState(value);
  if (isEqual(known, value)) return known;
  setKnown(value);
  return value;
}
