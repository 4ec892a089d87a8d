import { createListeners } from '@/platform/listeners';

/** How a step ends the run of the app; "refuse" only fails that step, as a full disk does. */
type Cut = 'before' | 'half' | 'after' | 'refuse';

// Taken while loading: tests may put a pretend clock in its place.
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

/** What one run keeps in memory (queues, open databases) starts anew here. */
export const restarted = createListeners();

export const runDevice = {
  /** Asks at each step that writes whether the app dies there. Settles once it did. */
  cut(ask: (step: string) => Cut | undefined): Promise<void> {
    run.ask = ask;
    return run.ended;
  },
  /** Starts the next run on the same device. The old one's timers are the test's to clear. */
  async restart(): Promise<void> {
    end();
    // Whatever of the old run is still awaiting comes to its next step, and stays there.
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

/** A step that writes. `half` leaves what a death in the middle leaves; without it the step is whole or not at all. */
export function write(name: string, act: () => Promise<void>, half?: () => Promise<void>): Promise<void> {
  return look(async () => {
    const cut = run.ask(name);
    if (cut === 'refuse') throw new Error(`${name}: no space left on the device`);
    if (cut === 'half') await half?.();
    if (!cut || cut === 'after') await act();
    if (cut) end();
  });
}

/** The same for a synchronous step, which can't wait for ever: it throws. */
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
