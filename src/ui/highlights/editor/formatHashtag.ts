/** Capitals and one leading "#" are only how people write it. */
export const formatHashtag = (text: string) => text.trim().toLowerCase().replace(/^#/, '');

/** Each stands in the list once. */
export const addHashtag = (hashtags: readonly string[], text: string): string[] => {
  const hashtag = formatHashtag(text);
  return hashtag && !hashtags.includes(hashtag) ? [...hashtags, hashtag] : [...hashtags];
};
