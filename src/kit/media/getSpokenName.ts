/** Joins the texts of a picture or a video for screen readers, with a full stop between them where one is missing. */
export const getSpokenName = (texts: readonly (string | number | null | undefined)[]) =>
  texts
    .filter(Boolean)
    .map(String)
    .reduce((said, next) => (said ? `${said}${/[.!?…]$/.test(said) ? '' : '.'} ${next}` : next), '');
