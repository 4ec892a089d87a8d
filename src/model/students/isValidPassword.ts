/** For teachers and coordinators who sign up with an invitation. Other forms ask for eight characters. */
export function isValidPassword(value: unknown) {
  return typeof value === 'string' && value.length >= 5;
}
