import { orderBy } from 'es-toolkit';
import { asSent, fields, label, listOf, optional, text, texts } from './adapters/readers';
import { sistemaOrgId } from './organizations';
import { korvelProductId, ludrelProductId, orvanaProductId, provixProductId } from './productAccess';

const readMemberships = listOf((json) => {
  const read = fields(json);
  return {
    record: asSent(json),
    productIds: read('accessible_product_ids', texts),
    updatedAt: read('_embedded.membership.updated_at', label),
    organizationId: read('_embedded.organization.id', optional(text)),
  };
});

/** Of all memberships of an account, the one that a sign-in opens, as the service sent it. */
export function getPriorityMembership(results: unknown): object | undefined {
  const newestFirst = orderBy(readMemberships(results), ['updatedAt'], ['desc']);
  const withProduct = (id: string) => newestFirst.filter(({ productIds }) => productIds.includes(id));
  const candidates = [
    ...withProduct(orvanaProductId).filter(({ organizationId }) => organizationId === sistemaOrgId),
    ...[orvanaProductId, provixProductId, korvelProductId, ludrelProductId].flatMap(withProduct),
  ];
  return candidates[0]?.record;
}
