/** Takes the queries out of a text with addresses, and the segments that name a person or open an account. */
export const maskAddresses = (text: string): string =>
  text
    .replace(/(\b[a-z][\w+.-]*:\/\/[^\s?]*)\?[^\s"')]*/gi, '$1')
    .replace(/(by-email|exists-by-username|by-token)\/[^/\s"')]+/g, '$1/:private');

/** Groups addresses that differ only in their ids. */
export const guessUrlPattern = (url: string): string =>
  maskAddresses(url.replace(/\?.*/s, ''))
    .split('/')
    .map((segment) => {
      if (/^[\da-f]{24}$/.test(segment)) return ':oid';
      if (/^[\da-f]{8}(-[\da-f]{4}){3}-[\da-f]{12}$/i.test(segment)) return ':uuid';
      return /^\d+$/.test(segment) ? ':id' : segment;
    })
    .join('/');
