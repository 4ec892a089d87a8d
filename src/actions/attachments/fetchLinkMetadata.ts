import { platformUrl } from '@/common/addresses';
import { fields, optional, text } from '@/model/adapters/readers';
import type { User } from '@/model/models/User';
import type { UriAttachment } from '@/model/records/attachment';
import { ask } from '../ask';

/** Asks the school for the title, the picture and the description of a web page. */
export async function fetchLinkMetadata(user: Pick<User, 'token'>, url: string): Promise<Omit<UriAttachment, 'type'>> {
  const reply = await ask(user, `${platformUrl}/extra-contents/link-metadata`, { method: 'POST', body: { url } });
  const read = fields(reply);
  return {
    uri: read('url', optional(text)) || url,
    description: read('description', optional(text)),
    siteName: read('site_name', optional(text)),
    image: read('image', optional(text)),
    title: read('title', optional(text)),
  };
}
