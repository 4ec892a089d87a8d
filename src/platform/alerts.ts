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

// Android drops an alert that is asked for while the app is hidden, or that is open when Android closes the app's
// screens. So it is drawn again when the app comes back.
if (Platform.OS === 'android') onChange((state) => state === 'active' && alerts.drawAgain());

/** On Android, `closable` lets a tap outside or Back close the alert. */
export const show = (title: string, message: string, buttons: AlertButton[], closable?: boolean): void =>
  alerts.show(title, message, buttons, closable);
