import type { Chance } from './notebooks/chance';
import type { Fault } from './openLine';

/** What a bad line does to one request. */
export function drawFault({ below, pick }: Chance): Fault {
  const draw = pick<() => Fault>([
    () => ({ kind: 'slow request', ms: below(40_000) }),
    () => ({ kind: 'late work', ms: below(110_000), isSilent: pick([true, false]) }),
    () => ({ kind: 'slow reply', ms: below(40_000) }),
    () => ({ kind: 'lost request' }),
    () => ({ kind: 'lost reply' }),
    () => ({ kind: 'refusal', status: 500 }),
  ]);
  return draw();
}
