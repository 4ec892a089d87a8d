/** For `evaluate`: the texts of a page that can't be read, each with its fault. What one can scroll to is no fault. */
export function findUnreadable(page: Element) {
  const scrollers = [...page.querySelectorAll('*')].filter((box) =>
    /auto|scroll/.test(getComputedStyle(box).overflowX),
  );
  const texts = [...page.querySelectorAll('[dir=auto], img')].filter(
    (text) =>
      !text.parentElement?.closest('[dir=auto]') && text.checkVisibility({ opacityProperty: true }) && text.clientWidth,
  );
  const margin = 14;
  const beyondTheScreen = texts.filter((text) => {
    const { left, right } = text.getBoundingClientRect();
    return (left < -1 || right > innerWidth + 1) && !scrollers.some((box) => box.contains(text));
  });

  const broken: string[] = [];
  for (const text of texts) {
    const walker = document.createTreeWalker(text, NodeFilter.SHOW_TEXT);
    for (let node = walker.nextNode(); node; node = walker.nextNode()) {
      // A row may end after a hyphen, so what stands before and after one counts as two words.
      for (const { 0: word, index } of (node.textContent ?? '').matchAll(/[^\s\-–—/]+/g)) {
        const range = document.createRange();
        range.setStart(node, index);
        range.setEnd(node, index + word.length);
        const rows = [...range.getClientRects()].filter(({ width }) => width > 0);
        const width = rows.reduce((sum, row) => sum + row.width, 0);
        if (new Set(rows.map(({ top }) => Math.round(top))).size > 1 && width < innerWidth - 2 * margin) {
          broken.push(word);
        }
      }
    }
  }

  const cut: Element[] = [];
  const rows = texts.flatMap((text) => {
    const range = document.createRange();
    range.selectNodeContents(text);
    // Letters leave a part of their row free, so rows may overlap a little.
    const all = [...range.getClientRects()].map(({ left, right, top, bottom, height }) => ({
      text,
      left: left + 1,
      right: right - 1,
      top: top + height / 4,
      bottom: bottom - height / 4,
    }));
    return all.filter((row) => {
      for (let box: Element | null = text; box; box = box.parentElement) {
        const { overflowY } = getComputedStyle(box);
        if (/auto|scroll/.test(overflowY)) break;
        const { top, bottom } = box.getBoundingClientRect();
        if (overflowY === 'visible' || (row.top >= top && row.bottom <= bottom)) continue;
        // A row that lies wholly beyond its box is left out on purpose.
        if (row.top < bottom && row.bottom > top) cut.push(text);
        return false;
      }
      return row.left < row.right;
    });
  });
  const covered = rows.filter((row, index) =>
    rows
      .slice(0, index)
      .some(
        (other) =>
          other.text !== row.text &&
          other.left < row.right &&
          row.left < other.right &&
          other.top < row.bottom &&
          row.top < other.bottom,
      ),
  );
  return Object.entries({
    'beyond the screen': beyondTheScreen.map((text) => text.textContent || text.tagName),
    broken,
    'over another text': covered.map(({ text }) => text.textContent),
    cut: cut.map(({ textContent }) => textContent),
  }).flatMap(([fault, found]) => found.map((text) => `${fault}: ${text?.slice(0, 60)}`));
}
