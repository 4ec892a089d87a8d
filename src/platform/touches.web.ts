/**
 * When a finger leaves the screen, a browser presses whatever is under it: maybe a dialog that has just opened. On a
 * phone, a touch belongs to the view on which it began. This makes browsers do the same.
 */
export function keepTouchesWhereTheyBegan(): void {
  const end = (event: TouchEvent) => {
    const touch = event.changedTouches[0];
    const began = event.currentTarget;
    if (!touch || !event.cancelable || !(began instanceof Node)) return;
    const below = document.elementFromPoint(touch.clientX, touch.clientY);
    if (below && !began.contains(below) && !below.contains(began)) event.preventDefault();
  };
  // The listener is on the view where the touch began: once that view is removed, the page hears nothing of the end.
  const begin = ({ target }: TouchEvent) =>
    target?.addEventListener('touchend', end as EventListener, { once: true, passive: false });
  document.addEventListener('touchstart', begin, { capture: true, passive: true });
}
