/** Students sign up by steps of their own. */
export function isMembershipSignUpV2(roles: readonly string[] | null | undefined) {
  return Boolean(roles?.includes('student'));
}
