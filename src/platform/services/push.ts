import {
  type NotificationClickEvent,
  type NotificationWillDisplayEvent,
  OneSignal,
  type OSNotification,
  type PushSubscriptionChangedState,
} from 'react-native-onesignal';
import { follow } from '@/platform/follow';
import { createListeners, type Stop } from '@/platform/listeners';
import { createOpenedNotices } from './openedNotices';
import { createOutsideService } from './outsideService';

export type Notice = { id: string; title?: string; body: string; data?: Record<string, unknown> };

const service = createOutsideService<typeof OneSignal>();
const arrived = createListeners<[Notice]>();
const tokens = createListeners<[string]>();
const opened = createOpenedNotices();

/** Also asks the user to allow notices. */
export function start(appId: string): void {
  service.start(appId, () => {
    const { Notifications } = OneSignal;
    // The package refuses listeners before this.
    OneSignal.initialize(appId);
    Notifications.addEventListener('foregroundWillDisplay', (event: NotificationWillDisplayEvent) =>
      arrived.tell(noticeOf(event.getNotification())),
    );
    Notifications.addEventListener('click', (event: NotificationClickEvent) =>
      opened.tell(noticeOf(event.notification)),
    );
    OneSignal.User.pushSubscription.addEventListener('change', ({ current }: PushSubscriptionChangedState) => {
      if (current.token) tokens.tell(current.token);
    });
    void service.call(() => Notifications.requestPermission(false));
    return OneSignal;
  });
}

export function enable(on: boolean): void {
  void service.call(({ User }) => (on ? User.pushSubscription.optIn() : User.pushSubscription.optOut()));
}

/** The notice came while the app was in front; the system shows it too. */
export const onArrived = (run: (notice: Notice) => void): Stop => arrived.add(run);

export const onOpened = (run: (notice: Notice) => void): Stop => opened.add(run);

/** The name by which the system's push service finds this device. There is none until the user has allowed notices. */
export const watchToken = (run: (token: string) => void): Stop =>
  follow(
    () => service.call(async ({ User }) => (await User.pushSubscription.getTokenAsync()) ?? undefined),
    tokens.add,
    run,
  );

export const addTags = (tags: Record<string, string>): Promise<void> =>
  service.inTurn(({ User }) => User.addTags(tags));

export const removeTags = (which: (key: string) => boolean): Promise<void> =>
  service.inTurn(async ({ User }) => {
    const keys = Object.keys(await User.getTags()).filter(which);
    if (keys.length) User.removeTags(keys);
  });

const noticeOf = ({ notificationId, title, body, additionalData }: OSNotification): Notice => ({
  id: notificationId,
  title,
  body,
  data: additionalData && { ...additionalData },
});
