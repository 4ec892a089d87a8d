/** Whether an ISO time is less than so many ms ago. One ahead of the clock was written while the device had a wrong date. */
export function isYoungerThan(maxAge: number, time?: string) {
  const age = Date.now() - Date.parse(time ?? '');
  return age >= 0 && age < maxAge;
}
