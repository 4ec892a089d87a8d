import type { ResourceSpecs } from './resourceSpecs';
import { useResources } from './useResources';

/** Fetches data that a screen does not wait for: it shows them once they are there. A failure brings no message. */
export function FetchedBeside({ resources }: { resources: ResourceSpecs }) {
  useResources(resources);
  return null;
}
