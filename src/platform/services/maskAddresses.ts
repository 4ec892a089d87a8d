/**
 * Takes the queries out of a text with addresses, and the segments that name a person or open an account. A query ends at
 * a blank or at the quote that closes it, since it may hold every other sign.
 */
export const maskAddresses = (text: string): string =>
  text
    .replace(/(\b[a-z][\w+.-]*:\/\/[^\s?"]*)\?[^\s"]*/gi, '$1')
    .replace(/\b(by-email|exists-by-username|by-token)\/[^/\s"?]+/g, '$1/:private');
