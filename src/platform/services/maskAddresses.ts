/** After these comes an e-mail address, a user name, a code or the id of a file. */
const beforeSecrets = /\b(by-email|exists-by-username|by-token|drive\/v3\/files)\/[^/\s"?]+/g;

/**
 * Takes the queries of addresses out of a text, and the secrets after the names above. A query ends at a space or a
 * quote: it may hold any other sign.
 */
export const maskAddresses = (text: string): string =>
  text.replace(/(\b[a-z][\w+.-]*:\/\/[^\s?"]*)\?[^\s"]*/gi, '$1').replace(beforeSecrets, '$1/:private');
