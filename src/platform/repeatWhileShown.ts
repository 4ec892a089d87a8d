import { guarded, type Stop } from './listeners';

type AppState = Pick<typeof import('./appState'), 'current' | 'onChange'>;

/** Android stops the timers of a hidden app, so a run that fell due meanwhile happens on return. */
export function repeatWhileShown({ current, onChange }: AppState, ms: number, run: () => void): Stop {
  let last = Date.now();
  const tick = guarded(() => {
    if (current() === 'background') return;
    last = Date.now();
    run();
  });
  let timer = setInterval(tick, ms);
  const stop = onChange((state) => {
    if (state === 'background' || Date.now() - last < ms) return;
    clearInterval(timer);
    timer = setInterval(tick, ms);
    tick();
  });
  return () => {
    clearInterval(timer);
    stop();
  };
}
