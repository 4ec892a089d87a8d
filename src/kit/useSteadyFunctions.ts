import { mapValues } from 'es-toolkit';
import { useState } from 'react';
import { useLatest } from './useLatest';

type Functions = Record<string, (...args: never[]) => unknown>;

/** The same functions at each drawing, for what is remembered by its props. They do what the latest ones do. */
export function useSteadyFunctions<Given extends { [Name in keyof Given]: Functions[string] }>(functions: Given) {
  const latest = useLatest(functions);
  const [steady] = useState(
    () =>
      mapValues(
        functions as Functions,
        (_, name) =>
          (...args: never[]) =>
            (latest.current as Functions)[name]?.(...args),
      ) as Given,
  );
  return steady;
}
