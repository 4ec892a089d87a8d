import { mapValues } from 'es-toolkit';
import { maskAddresses } from '@/platform/services/maskAddresses';
import type { Resource } from './Resource';

/** What crash reports may know of a resource: no data, and of its params only the ids. */
export const describeResource = ({ config, params, status }: Resource) => ({
  resourceName: config.name,
  status,
  params: mapValues(params as Record<string, unknown>, describeParam),
});

function describeParam(value: unknown): unknown {
  if (Array.isArray(value)) return value.map(describeParam);
  if (typeof value === 'string') return maskAddresses(value);
  if (typeof value !== 'object' || value === null) return value;
  if ('id' in value) return value.id;
  return 'displayName' in value ? value.displayName : undefined;
}
