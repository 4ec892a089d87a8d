/** For accounts made from an invitation. Other forms ask for more. */
export function isValidPassword(value: unknown) {
  return typeof value === 'string' && value.length >= 5;
}
