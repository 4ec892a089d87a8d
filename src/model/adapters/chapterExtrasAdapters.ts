import type { CollectionCredit, YoutubeVideoInChapterPage } from '@/model/records/chapter';
import { expected, fields, label, optional, text, textOrNumber } from './readers';

export const creditsAdapter = {
  fromRemote(json: unknown): CollectionCredit {
    const read = fields(json);
    return {
      id: read('id', text),
      collectionId: read('collection_id', optional(text)),
      displayName: read('display_name', label),
      link: read('link', optional(text)),
    };
  },
};

export const youtubeVideoInChapterPageAdapter = {
  fromRemote(json: unknown): YoutubeVideoInChapterPage {
    const read = fields(json);
    return {
      id: read('id', text),
      uri: read('uri', expected(text)),
      title: read('title', label),
      channelTitle: read('channel_title', optional(text)),
      description: read('description', optional(text)),
      duration: read('duration', optional(textOrNumber)),
      thumbnail: read('thumbnail', optional(text)),
    };
  },
};
