import { Alert } from 'react-native';
import { type AlertButton, createAlertQueue } from './alertQueue';
import { onChange } from './appState';
import { Platform } from './Platform';

const alerts = createAlertQueue(({ title, message, buttons, closable }, close) =>
  Alert.alert(
    title,
    message,
    buttons.map((button) => ({ text: button.text, style: button.style, onPress: () => close(button) })),
    { cancelable: closable, onDismiss: () => close() },
  ),
);

// Android forgets an alert that was asked for while the app was hidden, or whose activity it ended meanwhile.
if (Platform.OS === 'android') onChange((state) => state === 'active' && alerts.drawAgain());

/** With `closable`, a tap outside or Back closes it. */
export const show = (title: string, message: string, buttons: AlertButton[], closable?: boolean): void =>
  alerts.show(title, message, buttons, closable);
