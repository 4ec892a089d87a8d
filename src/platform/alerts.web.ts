import { device, moved } from '@/platform/pretend/pretend';
import { drawDialog } from '@/platform/pretend/pretendPage';
import { type AlertButton, createAlertQueue } from './alertQueue';

const alerts = createAlertQueue((alert, close) => {
  const end = (pressed?: AlertButton) => {
    stopPress();
    stopBack();
    erase();
    close(pressed);
  };
  const stopPress = moved.press.add((text) => {
    const button = alert.buttons.find((one) => one.text === text);
    if (button) end(button);
    return !!button;
  });
  const stopBack = moved.back.add(() => {
    if (alert.closable) end();
    return true;
  });
  const erase = drawDialog(alert, end);
});
device.alerts = alerts.queue;

export const show = (title: string, message: string, buttons: AlertButton[], closable?: boolean): void =>
  alerts.show(title, message, buttons, closable);
