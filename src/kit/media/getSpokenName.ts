/** What a screen reader says of a picture or a film: its texts, each a sentence, also where it ends in a stop of its own. */
export const getSpokenName = (texts: readonly (string | number | null | undefined)[]) =>
  texts
    .filter(Boolean)
    .map(String)
    .reduce((said, next) => (said ? `${said}${/[.!?…]$/.test(said) ? '' : '.'} ${next}` : next), '');
