/** What follows them names a person, or opens an account or a file. */
const beforeSecrets = /\b(by-email|exists-by-username|by-token|drive\/v3\/files)\/[^/\s"?]+/g;

/**
 * Takes the queries out of a text with addresses, and the secrets among their segments. A query ends at a blank or at the
 * quote that closes it, since it may hold every other sign.
 */
export const maskAddresses = (text: string): string =>
  text.replace(/(\b[a-z][\w+.-]*:\/\/[^\s?"]*)\?[^\s"]*/gi, '$1').replace(beforeSecrets, '$1/:private');
