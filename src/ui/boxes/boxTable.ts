import access from '@/img/box/accessBoxIllustration.png';
import listen from '@/img/box/listenBoxIllustration.png';
import suggestionToListen from '@/img/box/suggestionToListenBoxIllustration.png';
import suggestionToRead from '@/img/box/suggestionToReadBoxIllustration.png';
import suggestionToWatch from '@/img/box/suggestionToWatchBoxIllustration.png';
import watch from '@/img/box/watchBoxIllustration.png';
import type { BoxType } from '@/model/chapters/contentBoxTypes';
import type { BoxRow } from './BoxRow';
import { MediaFrame, SuggestionFrame } from './DottedFrame';
import { PlainFrame } from './PlainFrame';

const boxTable: Partial<Record<BoxType, BoxRow>> = {
  basic: { Frame: PlainFrame },
  basic_v2: { Frame: PlainFrame },
  access_v2: { Frame: MediaFrame, picture: access },
  listen_v2: { Frame: MediaFrame, picture: listen },
  watch_v2: { Frame: MediaFrame, picture: watch },
  suggestion_to_listen: { Frame: SuggestionFrame, picture: suggestionToListen },
  suggestion_to_read: { Frame: SuggestionFrame, picture: suggestionToRead },
  suggestion_to_watch: { Frame: SuggestionFrame, picture: suggestionToWatch },
};
const rows: ReadonlyMap<string, BoxRow> = new Map(Object.entries(boxTable));

/** Any other kind is a plain box. */
export function getBoxRow(type: string): BoxRow & { type: BoxType } {
  const row = rows.get(type);
  return row ? { type: type as BoxType, ...row } : { type: 'basic', Frame: PlainFrame };
}
