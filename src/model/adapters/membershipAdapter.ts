import type { Membership, OrganizationFlags } from '@/model/records/people';
import { asSent, fields, label, optional, text, texts } from './readers';

/** One of the memberships of the signed-in account. */
export const membershipAdapter = {
  fromRemote(json: unknown): Membership {
    const read = fields(json);
    const organizationFlags = read('organization.configuration_flags', asSent<OrganizationFlags>);
    const accessToken = read('access_token', optional(text));
    return {
      membershipId: read('id', text),
      token: accessToken ? `Bearer ${accessToken}` : '',
      organizationId: read('organization.id', text),
      organizationKey: read('organization.key', label),
      organizationName: read('organization.name', label),
      organizationCategory: fields(organizationFlags)('orvana_category', optional(text)) ?? undefined,
      organizationFlags,
      accessibleProductIds: read('accessible_product_ids', texts),
    };
  },
};
