import { useCallback, useEffect, useState } from 'react';
import { logError } from '@/common/reports/log';

type Load<Component> = () => Promise<Component>;

/** The loaded components, keyed by the functions that have loaded them. */
const loaded = new WeakMap<object, unknown>();

/** Loads a component, which from then on is drawn at once. */
export async function loadComponent<Component>(load: Load<Component>): Promise<Component> {
  const component = await load();
  loaded.set(load, component);
  return component;
}

/** Reads a component's file when it is first drawn. React's `lazy` would keep it back for another 300 ms. */
export function useLoadedComponent<Component>(load: Load<Component>) {
  const [hasFailed, setFailed] = useState(false);
  const [, setLoaded] = useState<unknown>();
  const fetch = useCallback(() => {
    setFailed(false);
    // Put into an object: React would call the component itself, like any function that `setLoaded` gets.
    loadComponent(load).then(
      (brought) => setLoaded({ brought }),
      // Only a browser has to fetch the file, and it may be offline.
      (error) => {
        logError(error);
        setFailed(true);
      },
    );
  }, [load]);
  useEffect(() => {
    if (!loaded.has(load)) fetch();
  }, [load, fetch]);
  return { Component: loaded.get(load) as Component | undefined, hasFailed, retry: fetch };
}
