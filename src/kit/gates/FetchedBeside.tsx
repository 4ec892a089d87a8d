import type { ResourceSpecs } from './resourceSpecs';
import { useResources } from './useResources';

/** Fetches what a screen shows as it comes: nothing waits for it, and nobody is told when it fails. */
export function FetchedBeside({ resources }: { resources: ResourceSpecs }) {
  useResources(resources);
  return null;
}
