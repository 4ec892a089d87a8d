import type { Resource } from './Resource';

/** For crash reports: the resource without its data. */
export const describeResource = ({ config, params, status }: Resource) => ({
  resourceName: config.name,
  status,
  params,
});
