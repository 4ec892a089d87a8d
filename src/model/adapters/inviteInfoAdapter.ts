import type { Role } from '@/model/records/people';
import type { InviteInfo } from '@/store/signup/signupActions';
import { fields, label, listOf, number, optional, orNull, text, texts } from './readers';
import { tagAdapter } from './tagAdapter';

const readTag = orNull(tagAdapter.fromRemote);

/** What the code of an invitation grants. */
export const inviteInfoAdapter = {
  fromRemote(json: unknown): InviteInfo {
    const read = fields(json);
    const tags = fields(
      read(
        '_embedded.tags',
        optional((embedded) => embedded),
      ) ?? {},
    );
    return {
      fullName: read('full_name', label),
      contactEmail: read('contact_email', optional(text)),
      inviteToken: read('token', text),
      organizationId: read('organization_id', text),
      roles: read('roles', listOf(text<Role>)),
      schoolYearId: read('school_year_id', optional(text)),
      schoolUnitId: read('school_unit_id', optional(text)),
      accessibleProductIds: read('accessible_product_ids', texts),
      year: read('year', optional(number)),
      organizationName: read('_embedded.organization.name', label),
      schoolUnit: tags('school_unit', readTag),
      schoolYear: tags('school_year', readTag),
    };
  },
};
