/** Longer than any scroll that a caller asks for, in ms. */
const LONGEST_JUMP = 1000;

/** Knows the page of a pager, and whether the reader has turned to it or the caller has asked for it. */
export function createPageWatch(firstPage: number) {
  let page = firstPage;
  let isHeld = false;
  let isJumping = false;
  let doubt: ReturnType<typeof setTimeout> | undefined;

  const stop = () => clearTimeout(doubt);
  function settle(reached: number, report: (page: number) => void) {
    stop();
    if (isJumping && !isHeld && reached !== page) {
      // Phones also report the end of a jump that a newer jump has replaced: the end of the newer jump follows soon. If
      // it doesn't, the reader has turned the page with an arrow key.
      doubt = setTimeout(() => {
        isJumping = false;
        settle(reached, report);
      }, LONGEST_JUMP);
      return;
    }
    const isReaders = isHeld || reached !== page;
    page = reached;
    isHeld = false;
    isJumping = false;
    if (isReaders) report(reached);
  }
  return {
    page: () => page,
    isHeld: () => isHeld,
    isAtRest: () => !isHeld && !isJumping,
    /** The reader drags. */
    hold() {
      isHeld = true;
    },
    /** The caller wants another page. */
    jump(to: number) {
      stop();
      page = to;
      isHeld = false;
      isJumping = true;
    },
    /** The pages have come to rest. */
    settle,
    stop,
  };
}
