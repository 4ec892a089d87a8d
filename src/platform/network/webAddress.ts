/** Addresses come from the school's contents too: "javascript:" and "intent:" would run something. */
export function webAddress(address: string): string {
  if (!/^https?:\/\//i.test(address)) throw new Error('Only web addresses open outside the app');
  return address;
}
