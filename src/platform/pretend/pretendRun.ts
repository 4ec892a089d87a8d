import { createListeners } from '@/platform/listeners';

/** How a step ends the run of the app; "refuse" only fails that step, as a full disk does. */
type Cut = 'before' | 'half' | 'after' | 'refuse';

// The real timer, taken while this file loads: later, tests may put a pretend clock in its place.
const { setTimeout } = globalThis;
const never = new Promise<never>(() => {});

function startRun() {
  let end = () => {};
  const ended = new Promise<void>((resolve) => {
    end = resolve;
  });
  return { over: false, ended, end, ask: (_step: string): Cut | undefined => undefined };
}

let run = startRun();

function end() {
  run.over = true;
  run.end();
}

/** Settles when the present run is over. */
export const ended = (): Promise<void> => run.ended;

/** Heard when the next run begins: what a run keeps in memory (queues, open databases) starts anew then. */
export const restarted = createListeners();

export const runDevice = {
  /** Asks at each step that writes whether the app dies there. Settles once it did. */
  cut(ask: (step: string) => Cut | undefined): Promise<void> {
    run.ask = ask;
    return run.ended;
  },
  /** Starts the next run on the same device. The test must clear the old run's timers: they would go on. */
  async restart(): Promise<void> {
    end();
    // Gives unfinished code of the old run the time to reach its next step, where it waits for ever.
    await new Promise<void>((resolve) => setTimeout(resolve));
    run = startRun();
    restarted.tell();
  },
};

/** A step that changes nothing. It never ends when its run is over. */
export async function look<T>(act: () => Promise<T>): Promise<T> {
  const mine = run;
  if (mine.over) return never;
  try {
    return await act();
  } finally {
    if (mine.over) await never;
  }
}

/** A step that writes. If the app dies in the middle, only `half` is done. Without `half`, nothing is done. */
export function write(name: string, act: () => Promise<void>, half?: () => Promise<void>): Promise<void> {
  return look(async () => {
    const cut = run.ask(name);
    if (cut === 'refuse') throw new Error(`${name}: no space left on the device`);
    if (cut === 'half') await half?.();
    if (!cut || cut === 'after') await act();
    if (cut) end();
  });
}

/** As `write`, for a synchronous step. That can't wait for ever once the run is over, so it throws. */
export function writeNow(name: string, act: () => void): void {
  lookNow();
  const cut = run.ask(name);
  if (cut === 'refuse') throw new Error(`${name}: no space left on the device`);
  if (!cut || cut === 'after') act();
  if (cut) end();
  lookNow();
}

export function lookNow(): void {
  if (run.over) throw new Error('This run of the app is over');
}
