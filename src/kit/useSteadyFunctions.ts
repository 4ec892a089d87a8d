import { mapValues } from 'es-toolkit';
import { useState } from 'react';
import { useLatest } from './useLatest';

type Functions = Record<string, (...args: never[]) => unknown>;

/** Gives functions that never change, so memoised components are not drawn again. They call the newest `functions`. */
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
