import type { FamilyContactData } from '@/model/records/people';
import { fields, label } from './readers';

export const familyContactAdapter = {
  fromRemote(json: unknown): FamilyContactData {
    const read = fields(json);
    return { fullName: read('full_name', label), email: read('email', label) };
  },

  toRemote: ({ fullName, email }: FamilyContactData) => ({ full_name: fullName, email }),
};
