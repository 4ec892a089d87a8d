import { warn } from '@/common/reports/log';

const vimeoHosts = ['vimeo.com', 'www.vimeo.com', 'player.vimeo.com'];
const youtubeHosts = ['youtube.com', 'www.youtube.com', 'm.youtube.com'];

/** What the web view loads for a video, or null for an address that it must not load. Start and end in seconds. */
export function getEmbeddableVideoUri(address: string, start?: number, end?: number, autoplay = true): string | null {
  const given = address.trim();
  const hasScheme = /^[a-z][a-z\d+.-]*:(?!\d)/i.test(given);
  const full = hasScheme ? given : `https://${given.replace(/^\/\//, '')}`;
  // A single slash begins the path of a file on the device.
  const url = /^\/(?!\/)/.test(given) ? null : parseWebAddress(full);
  if (!url) return null;
  // Phones load no page over plain HTTP.
  if (vimeoHosts.includes(url.hostname) && url.pathname.length > 1) return full.replace(/^http:/i, 'https:');

  const id = getYoutubeId(url);
  if (!id) {
    warn('Unexpected video url found: ', address);
    return full;
  }
  const options = [autoplay && 'autoplay=1', start && `start=${start}`, end && `end=${end}`].filter(Boolean);
  return `https://www.youtube-nocookie.com/embed/${[`${id}?rel=0`, ...options].join('&')}`;
}

function parseWebAddress(address: string): URL | null {
  try {
    const url = new URL(address);
    return ['http:', 'https:'].includes(url.protocol) ? url : null;
  } catch {
    return null;
  }
}

function getYoutubeId({ hostname, pathname, searchParams }: URL): string | undefined {
  const isWatched = youtubeHosts.includes(hostname) && pathname === '/watch';
  const path =
    hostname === 'youtu.be' ? /^\/([^/]+)/ : youtubeHosts.includes(hostname) ? /^\/(?:embed|v)\/([^/]+)/ : null;
  const id = isWatched ? searchParams.get('v') : path?.exec(pathname)?.[1];
  // People add a time with whatever sign comes to mind: "&t=3", or a second "?".
  return /^[\w-]{11}(?=[&?]|$)/.exec(id ?? '')?.[0];
}

export const isVideoUri = (address: string) =>
  /\.(3g[2p]p?|asf|avi|f4v|flv|m4v|mkv|mov|mp4|mpe?g|mts|ogv|qt|ts|vob|webm|wmv)$/i.test(
    address.replace(/[?#].*/s, ''),
  );
export const isGifUri = (address: string) => /.gif$/.test(address);
