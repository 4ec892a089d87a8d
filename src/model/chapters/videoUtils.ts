import { isBigScreen } from '@/common/styles/screenUtils';
import type { ChapterVideo } from '@/model/records/chapter';

type Source = Partial<Pick<ChapterVideo, 'url' | 'links' | 'source'>>;

const isOnVimeo = (address?: string | null) => !!address?.includes('player.vimeo.com');

/** Whether the video is on Vimeo, whose files the app can play itself. */
export const isVimeoVideo = ({ url, links }: Source): boolean =>
  isOnVimeo(url) || !!links?.some((link) => isOnVimeo(link.url));

export const isYouTubeVideo = ({ source }: Source): boolean => source === 'YouTube';

/** The file that suits the size of the device's screen; undefined for a video without files. */
export function getVimeoURL(links: ChapterVideo['links']): string | undefined {
  const find = (quality: string) => links?.find(({ name }) => name.includes(quality));
  return (find(isBigScreen() ? 'hd' : 'mobile') ?? find('sd') ?? links?.[0])?.url;
}
