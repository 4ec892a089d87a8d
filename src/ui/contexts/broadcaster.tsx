import { type ComponentType, useCallback, useEffect, useRef } from 'react';
import { type EventName, type Events, eventBus } from '@/common/eventBus';
import type { Stop } from '@/platform/listeners';

export type Subscribe = <Name extends EventName>(name: Name, run: (payload: Events[Name]) => void) => Stop;

/** Gives a component `subscribe`, whose subscriptions end with it. */
export function broadcaster<Props extends object>(Component: ComponentType<Props & { subscribe: Subscribe }>) {
  function Broadcaster(props: Props) {
    const stops = useRef<Stop[]>([]);
    const subscribe = useCallback<Subscribe>((name, run) => {
      const stop = eventBus.subscribe(name, run);
      stops.current.push(stop);
      return stop;
    }, []);
    useEffect(
      () => () => {
        for (const stop of stops.current.splice(0)) stop();
      },
      [],
    );
    return <Component {...props} subscribe={subscribe} />;
  }
  Broadcaster.displayName = Component.displayName ?? Component.name;
  return Broadcaster;
}
