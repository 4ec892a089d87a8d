import { maskAddresses } from '@/platform/services/maskAddresses';

/** Gives the same text for addresses that differ only in their ids. */
export const guessUrlPattern = (url: string): string =>
  maskAddresses(url.replace(/\?.*/s, ''))
    .split('/')
    .map((segment) => {
      if (/^[\da-f]{24}$/.test(segment)) return ':oid';
      if (/^[\da-f]{8}(-[\da-f]{4}){3}-[\da-f]{12}$/i.test(segment)) return ':uuid';
      return /^\d+$/.test(segment) ? ':id' : segment;
    })
    .join('/');
