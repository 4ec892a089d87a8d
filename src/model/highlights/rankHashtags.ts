import { countBy, sortBy } from 'es-toolkit';
import type { ChapterHighlight } from '@/model/models/ChapterHighlight';
import { suggestedHashtags } from './suggestedHashtags';

const priorities = new Map(suggestedHashtags.map(({ label, priority }) => [label, priority]));
const lowest = suggestedHashtags.length + 1;

/** Each hashtag once: first those that the app suggests, then the others, the most used first. */
export function rankHashtags(highlights: readonly Pick<ChapterHighlight, 'hashtags'>[]): string[] {
  const counts = Object.entries(
    countBy(
      highlights.flatMap(({ hashtags }) => hashtags),
      (label) => label,
    ),
  );
  return sortBy(counts, [([label]) => priorities.get(label) ?? lowest, ([, count]) => -count]).map(([label]) => label);
}
