import { show } from '@/platform/alerts';
import { openOutside } from '@/platform/links';

/** Of a text: only web addresses open, and one that nothing opens is shown. */
export async function openLink(address: string): Promise<void> {
  try {
    await openOutside(address);
  } catch {
    show('Não foi possível abrir o endereço', address, [{ text: 'OK' }]);
  }
}
