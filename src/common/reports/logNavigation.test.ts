import type { Route } from '@/kit/navigation';
import { device } from '@/platform/pretend/pretend';
import { describeProps, logNavigation } from './logNavigation';
import { reroutePromiseRejectionsToMixpanel } from './reroutePromiseRejectionsToMixpanel';

const textOfLength = (length: number) => ['x'.repeat(length - 4)]; // with its quotes and brackets

test.each([
  [undefined, '{}'],
  ['Home', '<unserializable props of type string>'],
  [{ id: '1', onClose: () => undefined, isNew: true }, '{"id":"1","onClose":"<function>","isNew":true}'],
  [{ list: textOfLength(100) }, '{"list":"<unable to serialize>"}'],
  [{ list: textOfLength(99) }, JSON.stringify({ list: textOfLength(99) })],
  [{ redirectURL: 'https://a.br', token: 'x', user: { name: 'Ana', accessToken: 'x' } }, '{"user":{"name":"Ana"}}'],
])('%j is written as %s', (props, expected) => expect(describeProps(props)).toBe(expected));

test('a loop or a whole chapter is not written out', () => {
  const loop: { self?: object } = {};
  loop.self = loop;
  let looked = 0;
  const chapter = Array.from({ length: 10_000 }, () => ({
    get cell() {
      looked++;
      return 1;
    },
  }));
  expect(describeProps({ loop, chapter })).toBe('{"loop":"<unable to serialize>","chapter":"<unable to serialize>"}');
  expect(looked).toBeLessThan(100);
});

test('a change of screen leaves a step without the queries of its addresses', () => {
  const route: Route = { screen: 'ExpandedImage', props: { uri: 'https://a.br/v?token=x' } };
  logNavigation({ method: 'push', route, lastRoute: { screen: 'Home' } });
  const data = { from: 'Home', to: 'ExpandedImage', props: '{"uri":"https://a.br/v"}' };
  expect(device.told.pop()?.args).toEqual([{ category: 'navigation', message: 'push ExpandedImage', data }]);
});

test('of the rejections that nobody handled, connection problems are only counted', () => {
  reroutePromiseRejectionsToMixpanel();
  device.told.length = 0;
  device.rejection(new TypeError('Network request failed'));
  device.rejection(new Error('undefined is not a function'));
  expect(device.told).toMatchObject([
    { service: 'productAnalytics', call: 'track', args: ['Network Request Failed', {}] },
    { service: 'crashReports', call: 'exception', args: [{}, { extra: { type: 'Unhandled Promise Rejection' } }] },
  ]);
});
