import { captureException } from '@/common/reports/captureException';
import { isValidUrl } from '@/common/stringUtils';
import { getAttachmentUri } from '@/model/attachments/attachmentUtils';
import type { Attachment } from '@/model/records/attachment';
import { openOutside } from '@/platform/links';
import type { ScreenNavigator } from '../navigation';

/**
 * People type addresses without a scheme, and schools store some from the slashes on. One with another scheme than the
 * web's stays as it is, and is refused.
 */
function toWebAddress(typed: string): string {
  const address = typed.trim();
  if (address.startsWith('//')) return `https:${address}`;
  return !/^https?:\/\//i.test(address) && isValidUrl(address) ? `https://${address}` : address;
}

/** Never fails its caller: what people see then is up to `onError`. */
export async function openLinkSafe(address: string, onError?: () => void): Promise<void> {
  try {
    await openOutside(toWebAddress(address));
  } catch (error) {
    captureException(error, {
      tags: { location: 'services/extraContent/openLinkSafe' },
      extra: { 'Attachment URI': address, errorInfo: 'Error on opening attachment link' },
    });
    onError?.();
  }
}

export function openURL(address: string): void {
  void openLinkSafe(address);
}

/** Pictures open in the app, all else outside of it. `galleryProps` lie over those of the gallery. */
export async function openAttachment(
  attachment: Attachment,
  navigator: Pick<ScreenNavigator, 'present' | 'pop'>,
  galleryProps?: Record<string, unknown>,
): Promise<void> {
  const address = getAttachmentUri(attachment);
  if (!address) return;
  if (attachment.type !== 'image') return openLinkSafe(address);
  navigator.present({
    screen: 'GalleryViewer',
    props: {
      initiallySelectedIndex: 0,
      photos: [{ uri: address }],
      onClosePress: () => navigator.pop(),
      ...galleryProps,
    },
  });
}
