import { guarded } from './listeners';

export type AlertButton = { text: string; style?: 'cancel' | 'destructive'; onPress?(): void };
export type ShownAlert = { title: string; message: string; buttons: AlertButton[]; closable: boolean };

/** Shows one alert at a time. `draw` calls `close` when the alert has gone, with the button that was pressed. */
export function createAlertQueue(draw: (alert: ShownAlert, close: (pressed?: AlertButton) => void) => void) {
  const queue: ShownAlert[] = [];
  let drawing = 0;
  const drawFirst = () => {
    const [first] = queue;
    if (!first) return;
    drawing += 1;
    const mine = drawing;
    draw(first, (pressed) => {
      if (mine !== drawing) return;
      drawing += 1;
      guarded(() => pressed?.onPress?.())();
      queue.shift();
      drawFirst();
    });
  };
  return {
    queue,
    show(title: string, message: string, buttons: AlertButton[], closable = false) {
      queue.push({ title, message, buttons: buttons.length ? buttons : [{ text: 'OK' }], closable });
      if (queue.length === 1) drawFirst();
    },
    drawAgain: drawFirst,
  };
}
