import type { Invite } from '@/model/records/people';
import { expected, fields, flag, label, number, optional, text, texts } from './readers';

export const inviteAdapter = {
  fromRemote(json: unknown): Invite {
    const read = fields(json);
    return {
      id: read('id', text),
      contactEmail: read('contact_email', optional(text)),
      deleted: read('deleted', flag),
      fullName: read('full_name', label),
      membershipId: read('membership_id', optional(text)),
      organizationId: read('organization_id', expected(text)),
      roles: read('roles', texts),
      schoolUnitId: read('school_unit_id', optional(text)),
      schoolYearId: read('school_year_id', optional(text)),
      token: read('token', expected(text)),
      year: read('year', optional(number)),
    };
  },
};
