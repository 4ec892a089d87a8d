import { fields, texts } from './adapters/readers';

export const PX_EVENTS = {
  Accessed: 'Provix Accessed',
};

export const orvanaProductId = 'vantel-sistema';
export const provixProductId = 'vantel-provix';
export const ludrelProductId = 'vantel-ludrel';
export const korvelProductId = 'vantel-korvel';

export const hasProductAccessToOrvana = (ids: readonly string[]) => ids.includes(orvanaProductId);
export const hasProductAccessToProvix = (ids: readonly string[]) => ids.includes(provixProductId);
export const hasProductAccessToProvixOnly = (ids: readonly string[]) =>
  hasProductAccessToProvix(ids) && !hasProductAccessToOrvana(ids);

export const getProductName = (ids: readonly string[]) => (hasProductAccessToProvixOnly(ids) ? 'Provix' : 'Orvana');

/** Whether a membership, as the identity service sends it, opens this app or Provix. */
export function isValidOrvanaOrProvixMembership(record: object) {
  const ids = fields(record)('accessible_product_ids', texts);
  return hasProductAccessToOrvana(ids) || hasProductAccessToProvix(ids);
}
