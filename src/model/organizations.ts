import { administratorOrganizationIds, systemOrganizationId } from '@/common/settings';

/** A membership in it is preferred at sign-in. */
export const sistemaOrgId = systemOrganizationId;
/** They decide what is shown, never what is allowed. */
export const vantelAdminOrgIds: ReadonlySet<string> = new Set(
  [sistemaOrgId, ...administratorOrganizationIds].filter(Boolean),
);
