/**
 * A browser presses whatever lies under a finger that leaves. On a phone a touch stays with what it began on: a dialog
 * that opens under a held finger is not pressed by it.
 */
export function keepTouchesWhereTheyBegan(): void {
  const end = (event: TouchEvent) => {
    const touch = event.changedTouches[0];
    const began = event.currentTarget;
    if (!touch || !event.cancelable || !(began instanceof Node)) return;
    const below = document.elementFromPoint(touch.clientX, touch.clientY);
    if (below && !began.contains(below) && !below.contains(began)) event.preventDefault();
  };
  // Heard where it began: what was drawn anew meanwhile is no longer on the page.
  const begin = ({ target }: TouchEvent) =>
    target?.addEventListener('touchend', end as EventListener, { once: true, passive: false });
  document.addEventListener('touchstart', begin, { capture: true, passive: true });
}
