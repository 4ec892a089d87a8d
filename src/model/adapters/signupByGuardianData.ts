import type { SignupByGuardianData, TermsAcceptance } from '@/model/records/people';

export const termsAcceptanceAdapter = {
  toRemote: ({ accepterEmail, termsName, termsVersion }: TermsAcceptance) => ({
    accepter_email: accepterEmail,
    terms_name: termsName,
    terms_version: termsVersion,
  }),
};

export const signupByGuardianData = {
  toRemote: (data: SignupByGuardianData) => ({
    accepted_terms_of_service: termsAcceptanceAdapter.toRemote(data.acceptedTermsOfService),
    guardian_email: data.guardianEmail,
    guardian_full_name: data.guardianFullName,
    password: data.password,
    student_full_name: data.studentFullName,
    username: data.username,
  }),
};
