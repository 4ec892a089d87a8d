/** Whether an ISO time is less than `maxAge` ms ago. False for a future time, which comes from a wrong device date. */
export function isYoungerThan(maxAge: number, time?: string) {
  const age = Date.now() - Date.parse(time ?? '');
  return age >= 0 && age < maxAge;
}
