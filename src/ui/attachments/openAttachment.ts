import type { ScreenNavigator } from '@/kit/navigation';
import { openLink } from '@/kit/openLink';
import { getAttachmentUri } from '@/model/attachments/attachmentUtils';
import type { Attachment } from '@/model/records/attachment';

/** Opens pictures in the app, all else outside of it. `galleryProps` replace the gallery's usual props. */
export async function openAttachment(
  attachment: Attachment,
  navigator: Pick<ScreenNavigator, 'present' | 'pop'>,
  galleryProps?: Record<string, unknown>,
): Promise<void> {
  const address = getAttachmentUri(attachment);
  if (!address) return;
  if (attachment.type !== 'image') return openLink(address);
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
