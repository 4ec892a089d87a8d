import type { Route } from '@/kit/navigation';
import { device } from '@/platform/pretend/pretend';
import { logNavigation } from './logNavigation';
import { reroutePromiseRejectionsToMixpanel } from './reroutePromiseRejectionsToMixpanel';

test('a change of screen leaves a step with what its route may tell', () => {
  const route: Route = { screen: 'ExpandedImage', props: { uri: 'https://a.br/v?token=x' } };
  logNavigation({ method: 'push', route, lastRoute: { screen: 'Home' } });
  const data = { from: 'Home', to: 'ExpandedImage', props: '{"uri":"https://a.br"}' };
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
