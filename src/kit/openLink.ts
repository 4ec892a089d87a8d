import { captureException } from '@/common/reports/captureException';
import { isValidUrl } from '@/common/stringUtils';
import { show } from '@/platform/alerts';
import { openOutside } from '@/platform/links';

/**
 * People type addresses without a scheme, and schools store some that begin with "//". An address with another scheme
 * than the web's stays as it is, and is refused.
 */
function toWebAddress(typed: string): string {
  const address = typed.trim();
  if (address.startsWith('//')) return `https:${address}`;
  return !/^https?:\/\//i.test(address) && isValidUrl(address) ? `https://${address}` : address;
}

/** Opens an address outside of the app. Never rejects: an address that nothing can open is shown to the person. */
export async function openLink(
  address: string,
  onError = () => show('Não foi possível abrir o endereço', address, [{ text: 'OK' }]),
): Promise<void> {
  try {
    await openOutside(toWebAddress(address));
  } catch (error) {
    captureException(error, { tags: { location: 'openLink' }, extra: { address } });
    onError();
  }
}
