import { useCallback, useEffect, useState } from 'react';
import { logError } from '@/common/reports/log';

type Load<Component> = () => Promise<Component>;

/** What each of these functions has brought. */
const loaded = new WeakMap<object, unknown>();

/** From then on it is drawn at once. */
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
    // In a record of its own: the state would take a function for a change of itself.
    loadComponent(load).then(
      (brought) => setLoaded({ brought }),
      // Only a page fetches its files, and its line may be gone.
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
