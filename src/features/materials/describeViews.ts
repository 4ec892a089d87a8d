import { pluralize } from '@/common/stringUtils';

/** "1 visualização", "2 visualizações"; nothing while nobody has seen the post. */
export function describeViews(viewersMembershipIds: readonly string[] | null | undefined) {
  const count = viewersMembershipIds?.length;
  return count ? `${count} ${pluralize(count, 'visualização', 'visualizações')}` : undefined;
}
