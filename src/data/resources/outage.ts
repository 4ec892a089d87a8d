let isKnown = false;

/** A time in which the school answers nothing. Every screen that is opened meanwhile fails to refresh: to its user that is one failure. */
export const outage = {
  /** Whether it is news to the user, who is told now. */
  tell() {
    const isNews = !isKnown;
    isKnown = true;
    return isNews;
  },
  /** The school has answered, or somebody asks for it and waits for an answer. */
  end() {
    isKnown = false;
  },
};
