import type { ShownAlert } from '@/platform/alertQueue';
import type { State } from '@/platform/appState';
import { createListeners } from '@/platform/listeners';
import type { NetworkKind } from '@/platform/network/connectivity';
import type { Orientations } from '@/platform/orientation';
import type { Notice } from '@/platform/services/push';
import type { Insets, StatusBarLook } from '@/platform/systemBars';
import { closeDialog, drawKeyboard } from './pretendPage';
import { storageDevice } from './pretendStorage';

const asked = new URLSearchParams(globalThis.location?.search);
const oneOf = <T extends string>(names: readonly T[], name: string | null) => names.find((known) => known === name);

export const noNetwork = () => new TypeError('Network request failed');

/** The pretend connection: `cut` ends the requests under way when the network goes, `school` answers them in tests. */
export const line = {
  kind: 'wifi' as NetworkKind,
  cut: new AbortController(),
  school: undefined as ((request: Request) => Response | Promise<Response>) | undefined,
};

/** Tells the `.web` and `.jest` files of `src/platform` when somebody changes the pretend device. */
export const moved = {
  network: createListeners<[NetworkKind]>(),
  state: createListeners<[State]>(),
  memoryWarning: createListeners<[]>(),
  back: createListeners<[], boolean>(),
  key: createListeners<[number], boolean>(),
  keyboard: createListeners(),
  letters: createListeners(),
  link: createListeners<[string]>(),
  press: createListeners<[string], boolean>(),
  push: createListeners<[Notice]>(),
  openPush: createListeners<[Notice]>(),
  unread: createListeners<[number]>(),
  rejection: createListeners<[unknown]>(),
};

/** Changes and shows all that is pretended: `window.device` in the browser, an import in tests. */
export const device = {
  ...storageDevice,

  os: oneOf(['android', 'ios', 'web'] as const, asked.get('os')) ?? 'android',
  isPad: false,
  isChromebook: asked.has('chromebook'),
  /** Whether the app store has a newer version. */
  update: false,

  /** Every call that an outside service got. */
  told: [] as { service: string; call: string; args: unknown[] }[],

  network(kind: NetworkKind) {
    line.kind = kind;
    if (kind === 'none') line.cut.abort(noNetwork());
    else if (line.cut.signal.aborted) line.cut = new AbortController();
    moved.network.tell(kind);
  },
  /** Gives the app's requests to a school in memory. */
  school(answer: typeof line.school) {
    line.school = answer;
  },

  appState: 'active' as State,
  state(now: State) {
    if (now === device.appState) return;
    device.appState = now;
    moved.state.tell(now);
  },
  memoryWarning: () => moved.memoryWarning.tell(),

  /** Presses Back, and tells whether anything took it: a phone would close the app otherwise. Dialogs come first. */
  back: () => (device.alerts.length === 0 && closeDialog()) || moved.back.offer(),
  key: (code: number) => moved.key.offer(code),

  /** In points; 0 while it is hidden. */
  keyboardHeight: 0,
  keyboard(height: number) {
    device.keyboardHeight = height;
    drawKeyboard(height);
    moved.keyboard.tell();
  },

  /** How much larger than normal the person wants all letters. */
  lettersScale: Number(asked.get('letters')) || 1,
  letters(scale: number) {
    device.lettersScale = scale;
    moved.letters.tell();
  },

  initialLink: asked.get('link'),
  link: (url: string) => moved.link.tell(url),
  /** What the app opened outside itself. */
  opened: [] as string[],

  /** The alert on the screen, then those that wait. */
  alerts: [] as readonly ShownAlert[],
  press(text: string) {
    if (!moved.press.offer(text)) throw new Error(`No alert on the screen has a button "${text}"`);
  },

  orientation: 'any' as Orientations,
  statusBar: {} as StatusBarLook,
  insets: (asked.has('notch')
    ? { top: 47, left: 0, right: 0, bottom: 34 }
    : { top: 0, left: 0, right: 0, bottom: 0 }) as Insets,

  tags: {} as Record<string, string>,
  /** A notice comes while the app is in front. */
  push: (notice: Notice) => moved.push.tell(notice),
  /** The user opens a notice. */
  openPush: (notice: Notice) => moved.openPush.tell(notice),
  unreadCount: 0,
  unread(count: number) {
    device.unreadCount = count;
    moved.unread.tell(count);
  },
  /** Reports a rejection that nobody handled. In browsers the real ones come here, too. */
  rejection: (error: unknown) => moved.rejection.tell(error),
};

export function tell(service: string, call: string, ...args: unknown[]): void {
  device.told.push({ service, call, args });
}

if (typeof document !== 'undefined') {
  Object.assign(window, { device });
  document.addEventListener('visibilitychange', () => device.state(document.hidden ? 'background' : 'active'));
  window.addEventListener('keyup', ({ keyCode }) => device.key(keyCode));
  window.addEventListener('unhandledrejection', ({ reason }) => device.rejection(reason));

  // The last page of Google's sign-in sends this tab its link, and closes when the tab replies.
  const pages = new BroadcastChannel('links');
  pages.onmessage = ({ data }) => {
    device.link(data);
    pages.postMessage('heard');
  };

  let before = oneOf(['wifi', 'cellular', 'other', 'none'] as const, asked.get('network')) ?? 'wifi';
  const follow = () => {
    if (!navigator.onLine) before = line.kind;
    device.network(navigator.onLine ? before : 'none');
  };
  window.addEventListener('online', follow);
  window.addEventListener('offline', follow);
  device.network(before);
  if (asked.has('freeMB')) device.freeBytes(Number(asked.get('freeMB')) * 1024 ** 2);
  if (!navigator.onLine) follow();
}
