import type { AlertButton, ShownAlert } from '@/platform/alertQueue';
import type { Stop } from '@/platform/listeners';

const hasPage = typeof document !== 'undefined';

const element = (name: string, text: string, style = '') =>
  Object.assign(document.createElement(name), { textContent: text, style });

/** The dialog that a phone's system would show. In tests there is nothing to draw on. */
export function drawDialog(
  { title, message, buttons, closable }: ShownAlert,
  end: (pressed?: AlertButton) => void,
): Stop {
  if (!hasPage) return () => undefined;
  const dialog = document.createElement('dialog');
  dialog.setAttribute('role', 'alertdialog');
  dialog.setAttribute('aria-label', title);
  dialog.style.cssText = 'max-width:320px;border:0;border-radius:8px;padding:24px;font:16px/1.4 sans-serif;color:#222';
  const row = element('div', '', 'display:flex;flex-wrap:wrap;gap:8px;justify-content:flex-end;margin-top:24px');
  for (const button of buttons) {
    const color = button.style === 'destructive' ? '#b3261e' : '#1a56b0';
    const style = `border:0;background:none;padding:12px;font:inherit;font-weight:bold;cursor:pointer;color:${color}`;
    const drawn = element('button', button.text, style);
    drawn.addEventListener('click', () => end(button));
    row.append(drawn);
  }
  dialog.append(element('strong', title), element('p', message, 'margin:12px 0 0;white-space:pre-line'), row);
  dialog.addEventListener('cancel', (event) => {
    event.preventDefault();
    if (closable) end();
  });
  dialog.addEventListener('click', (event) => {
    const { left, right, top, bottom } = dialog.getBoundingClientRect();
    const { clientX: x, clientY: y } = event;
    const isOutside = event.target === dialog && (x < left || x > right || y < top || y > bottom);
    if (closable && isOutside) end();
  });
  // Browsers close a dialog at the second Escape, whatever `cancel` says: so it is shown again.
  dialog.addEventListener('close', () => dialog.isConnected && dialog.showModal());
  document.body.append(dialog);
  dialog.showModal();
  return () => dialog.remove();
}

/** Asks the topmost `Modal` of React Native to close. False: there is none. */
export function closeDialog(): boolean {
  if (!hasPage || !document.querySelector('[aria-modal][role=dialog]')) return false;
  document.dispatchEvent(new KeyboardEvent('keyup', { key: 'Escape' }));
  return true;
}

/** Stands for a screen of an outside service. */
export function drawNote(text: string): void {
  const erase = drawDialog({ title: text, message: '', buttons: [{ text: 'Fechar' }], closable: true }, () => erase());
}

let keyboard: HTMLElement | undefined;

/** Covers the part of the page that a phone's keyboard would. Touching it leaves the focus where it is. */
export function drawKeyboard(height: number): void {
  keyboard?.remove();
  if (!hasPage || height === 0) return;
  const place = `position:fixed;box-sizing:border-box;z-index:99999;left:0;right:0;bottom:0;height:${height}px`;
  keyboard = element('div', 'Teclado', `${place};background:#ccd0d6;color:#555;font:16px sans-serif;padding:16px`);
  keyboard.addEventListener('mousedown', (event) => event.preventDefault());
  document.body.append(keyboard);
}
