import type { Stop } from './listeners';

/** Tells the present value first, then each one that differs from the last. Nothing is told while there is none. */
export function follow<Value>(
  read: () => Promise<Value | undefined>,
  listen: (tell: (value: Value) => void) => Stop,
  run: (value: Value) => void,
): Stop {
  let last: Value | undefined;
  let stopped = false;
  const tell = (value: Value) => {
    if (stopped || value === last) return;
    last = value;
    run(value);
  };
  const stop = listen(tell);
  // A change that overtakes the reading is newer than it.
  void read().then((value) => {
    if (value !== undefined && last === undefined) tell(value);
  });
  return () => {
    stopped = true;
    stop();
  };
}
