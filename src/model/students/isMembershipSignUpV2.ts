/** Whether somebody signs up by the steps for students. All others begin with their e-mail address. */
export function isMembershipSignUpV2(roles: readonly string[] | null | undefined) {
  return Boolean(roles?.includes('student'));
}
