import type { Stop } from './listeners';

/** Calls `run` with the present value, if there is one, then with each new value. */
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
  // A change that was told meanwhile is newer than what `read` brings.
  void read().then((value) => {
    if (value !== undefined && last === undefined) tell(value);
  });
  return () => {
    stopped = true;
    stop();
  };
}
