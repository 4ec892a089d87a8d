import { OneSignal } from 'react-native-onesignal';
import type { Notice } from './push';
import * as push from './push.ts';

const mockService = {
  tags: {} as Record<string, string>,
  calls: [] as string[],
  listeners: {} as Record<string, (event: object) => void>,
};

jest.mock('react-native-onesignal', () => ({
  OneSignal: {
    initialize: jest.fn((id: string) => mockService.calls.push(`initialize ${id}`)),
    Notifications: {
      addEventListener: jest.fn((event: string, run: (event: object) => void) => {
        mockService.calls.push(`listen ${event}`);
        mockService.listeners[event] = run;
      }),
      requestPermission: jest.fn(() => {
        mockService.calls.push('ask the user');
        return new Promise(() => {});
      }),
    },
    User: {
      pushSubscription: {
        addEventListener: jest.fn((_: 'change', run: (event: object) => void) => {
          mockService.listeners.token = run;
        }),
        getTokenAsync: jest.fn(async () => null),
        optIn: jest.fn(() => mockService.calls.push('in')),
        optOut: jest.fn(() => mockService.calls.push('out')),
      },
      addTags: jest.fn((added: object) => {
        Object.assign(mockService.tags, added);
      }),
      getTags: jest.fn(async () => ({ ...mockService.tags })),
      removeTags: jest.fn((keys: string[]) => {
        for (const key of keys) delete mockService.tags[key];
      }),
    },
  },
}));

const notice = { notificationId: '7', body: 'Nova atividade', additionalData: { url: 'x' } };
const seen: Notice = { id: '7', title: undefined, body: 'Nova atividade', data: { url: 'x' } };

it('keeps what was asked before the start, in its order, and does not wait for the answer of the user', async () => {
  push.enable(false);
  push.enable(true);
  expect(mockService.calls).toEqual([]);
  push.start('app');
  await push.addTags({ a: '1' });
  const opened = ['initialize app', 'listen foregroundWillDisplay', 'listen click'];
  expect(mockService.calls).toEqual([...opened, 'out', 'in', 'ask the user']);
});

it('does tag work one at a time: a removal never takes a tag that was added after it', async () => {
  mockService.tags = { studentGroup_7: '1', studentGroup_9: '1', role: 'student' };
  const removed = push.removeTags((key) => key.startsWith('studentGroup_'));
  const added = push.addTags({ studentGroup_9: '1' });
  await Promise.all([removed, added]);
  expect(mockService.tags).toEqual({ role: 'student', studentGroup_9: '1' });
});

it('goes on after a failure of the service', async () => {
  jest.spyOn(console, 'warn').mockImplementation();
  jest.mocked(OneSignal.User.getTags).mockRejectedValueOnce(new Error('no line'));
  await push.removeTags(() => true);
  await push.addTags({ b: '2' });
  expect(mockService.tags).toHaveProperty('b', '2');
});

it('tells the notice that opened the app to late listeners too, once each', async () => {
  const [early, late, stopped] = [jest.fn(), jest.fn(), jest.fn()];
  push.onOpened(early);
  mockService.listeners.click?.({ notification: notice });
  push.onOpened(late);
  push.onOpened(stopped)();
  await Promise.resolve();
  expect([early.mock.calls, late.mock.calls, stopped.mock.calls]).toEqual([[[seen]], [[seen]], []]);
});

it('tells the token of the device once the user has agreed, and each new one', async () => {
  const tokens: string[] = [];
  push.watchToken((token) => tokens.push(token));
  await new Promise((resolve) => setTimeout(resolve));
  for (const token of [undefined, 'a', 'a', 'b']) mockService.listeners.token?.({ current: { token } });
  expect(tokens).toEqual(['a', 'b']);
});
