import type { Chapter } from '@/model/models/Chapter';

export function extractAllVideos(chapter: Partial<Pick<Chapter, 'curatedVideos' | 'videos'>> | null | undefined) {
  return [...(chapter?.curatedVideos ?? []), ...(chapter?.videos ?? [])];
}
