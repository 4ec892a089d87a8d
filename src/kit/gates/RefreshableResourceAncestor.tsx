import { createContext, type ReactNode, useContext, useEffect, useId, useMemo, useRef, useState } from 'react';
import { logError } from '@/common/reports/log';
import { fetchResources } from '@/data/resources/fetchResources';
import type { Resource } from '@/data/resources/Resource';
import { getComputedStatus } from '@/data/resources/resourceStatus';
import type { ResourceStatus } from '@/data/resources/state/resourceState';
import { useAppDispatch, useAppSelector } from '@/store/hooks';

interface Registry {
  register(gate: string, resources: Resource[]): void;
  unregister(gate: string): void;
}

const RegistryContext = createContext<Registry | null>(null);

/** Lets the nearest `RefreshableResourceAncestor` refresh the resources of a gate, such as `ResourceDependency`. */
export function useRefreshableResourceAncestor(resources: Resource[]) {
  const registry = useContext(RegistryContext);
  const gate = useId();
  useEffect(() => registry?.register(gate, resources));
  useEffect(() => () => registry?.unregister(gate), [registry, gate]);
}

interface Refresh {
  isRefreshing: boolean;
  /** Absent until all data have come, and during each refresh. */
  performRefresh?: () => void;
}

/** Gives its children a `performRefresh`, which fetches the data of all gates inside them again. */
export function RefreshableResourceAncestor({ children }: { children(refresh: Refresh): ReactNode }) {
  const dispatch = useAppDispatch();
  const user = useAppSelector((state) => state.user);
  const resourcesByGate = useRef(new Map<string, Resource[]>());
  const [status, setStatus] = useState<ResourceStatus | null>(null);

  const registry = useMemo((): Registry => {
    const update = () => {
      const resources = [...resourcesByGate.current.values()].flat();
      setStatus(resources.length > 0 ? getComputedStatus(resources) : null);
    };
    return {
      register(gate, resources) {
        resourcesByGate.current.set(gate, resources);
        update();
      },
      unregister(gate) {
        resourcesByGate.current.delete(gate);
        update();
      },
    };
  }, []);

  const performRefresh = () => {
    const resources = [...resourcesByGate.current.values()].flat();
    fetchResources(resources, dispatch, user, { force: true }).catch(logError);
  };

  return (
    <RegistryContext value={registry}>
      {children({
        isRefreshing: status === 'refreshing',
        performRefresh: status === 'success' ? performRefresh : undefined,
      })}
    </RegistryContext>
  );
}
