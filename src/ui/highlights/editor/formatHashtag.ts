/** Makes "#Prova" and "prova" the same hashtag. */
export const formatHashtag = (text: string) => text.trim().toLowerCase().replace(/^#/, '');

/** Adds a hashtag, unless the list has it already. */
export const addHashtag = (hashtags: readonly string[], text: string): string[] => {
  const hashtag = formatHashtag(text);
  return hashtag && !hashtags.includes(hashtag) ? [...hashtags, hashtag] : [...hashtags];
};
