import { administratorOrganizationIds, systemOrganizationId } from '@/common/settings';

/** A membership in this organisation is preferred at sign-in. */
export const sistemaOrgId = systemOrganizationId;
/** To belong to one of these decides what is shown, never what is allowed. */
export const vantelAdminOrgIds: ReadonlySet<string> = new Set(
  [sistemaOrgId, ...administratorOrganizationIds].filter(Boolean),
);
