import { webAppURL } from '@/common/addresses';
import { device } from '@/platform/pretend/pretend';
import { EventLogger } from './EventLogger';
import { track } from './track';
import { finishTracking, startTracking, trackEvent } from './trackEvent';

beforeEach(() => {
  jest.useFakeTimers({ now: new Date(2024, 4, 15, 10) }); // a Wednesday
  EventLogger.resumeTracking();
  device.told.length = 0;
});
afterEach(() => jest.useRealTimers());

const inClass = { 'Durante aula': 'Sim' };
/** What the outside services heard since the last call. */
const told = () => device.told.splice(0).map(({ service, call, args }) => [service, call, ...args]);
const toMixpanel = { targets: ['mixpanel' as const] };

test('an event goes to both services, lists as one text to customer messaging', () => {
  const ofNotice = JSON.parse('["a", 2, true, null]');
  EventLogger.logEvent('Opened', () => ({ Years: ['1°', '2°'], Mixed: ofNotice, Nothing: undefined }));
  expect(told()).toEqual([
    ['productAnalytics', 'track', 'Opened', { Years: ['1°', '2°'], Mixed: ofNotice, ...inClass }],
    ['customerMessaging', 'log', 'Opened', { Years: '1°, 2°', Mixed: 'a, 2, true, ', ...inClass }],
  ]);
});

test('a timed event is told at each pause and at its end', () => {
  EventLogger.startLoggingEvent('Read', { Page: 1 });
  EventLogger.startLoggingEvent('Read', { Page: 2 });
  EventLogger.pauseTracking();
  EventLogger.startLoggingEvent('Hidden', {}, toMixpanel);
  EventLogger.resumeTracking();
  EventLogger.finishLoggingEvent('Read');
  EventLogger.finishLoggingEvent('Read');
  EventLogger.logEvent('Hidden', { Page: 3 }, toMixpanel);
  expect(told()).toEqual([
    ['productAnalytics', 'time', 'Read'],
    ['customerMessaging', 'log', 'Read', { Page: 1 }],
    ['productAnalytics', 'track', 'Read', { Page: 1, ...inClass }],
    ['productAnalytics', 'time', 'Read'],
    ['productAnalytics', 'time', 'Hidden'],
    ['productAnalytics', 'track', 'Read', { Page: 1, ...inClass }],
    ['productAnalytics', 'track', 'Hidden', { Page: 3, ...inClass }],
  ]);
});

test('a reset starts anew, a cancelled event is never told', () => {
  EventLogger.startLoggingEvent('Draft', { Page: 1 }, toMixpanel);
  EventLogger.startLoggingEvent('Draft', { Page: 2 }, { ...toMixpanel, reset: true });
  EventLogger.finishLoggingEvent('Draft');
  EventLogger.startLoggingEvent('Draft', {}, toMixpanel);
  EventLogger.cancelMixpanelEvent('Draft');
  EventLogger.finishLoggingEvent('Draft');
  expect(told().filter(([, call]) => call === 'track')).toEqual([
    ['productAnalytics', 'track', 'Draft', { Page: 2, ...inClass }],
  ]);
});

test('a name alone is for product analytics', () => {
  track('Opened', { Page: 1 });
  track({ Mixpanel: 'Opened', Intercom: 'Has opened' }, { Page: 2 });
  track({ Intercom: 'Has closed' });
  expect(told()).toEqual([
    ['productAnalytics', 'track', 'Opened', { Page: 1, ...inClass }],
    ['productAnalytics', 'track', 'Opened', { Page: 2, ...inClass }],
    ['customerMessaging', 'log', 'Has opened', { Page: 2, ...inClass }],
    ['customerMessaging', 'log', 'Has closed', inClass],
  ]);
});

test('each service gets its own name and properties', () => {
  const nameConfig = { Mixpanel: 'Homework Ended', Intercom: 'Ended homework' };
  trackEvent({ nameConfig, getProps: () => ({ mixpanelEventProperties: { Page: 1 } }) });
  startTracking({ nameConfig });
  finishTracking({ nameConfig });
  expect(told()).toEqual([
    ['productAnalytics', 'track', 'Homework Ended', { Page: 1, ...inClass }],
    ['customerMessaging', 'log', 'Ended homework', inClass],
    ['productAnalytics', 'time', 'Homework Ended'],
    ['customerMessaging', 'log', 'Ended homework', {}],
    ['productAnalytics', 'track', 'Homework Ended', inClass],
  ]);
});

test('a fault while gathering properties is reported, not thrown', () => {
  const getProps = () => {
    throw new Error('no chapter');
  };
  EventLogger.logEvent('Opened', getProps);
  trackEvent({ nameConfig: { Mixpanel: 'Opened' }, getProps });
  startTracking({ nameConfig: { Mixpanel: 'Opened' }, getProps });
  expect(told().map(([service, , , report]) => [service, report])).toMatchObject([
    ['crashReports', { tags: { location: 'event-logger' }, extra: { eventLoggerMethodName: 'logEvent' } }],
    ['crashReports', { level: 'warning' }],
    ['crashReports', { level: 'warning' }],
  ]);
});

test.each([
  ['https://meet.example/j/9?pwd=x', 'https://meet.example'],
  ['meet.example/j/9?pwd=x', 'meet.example'],
  ['https://school.test/attachments/Laudo%20do%20Davi.jpg', 'https://school.test'],
  ['tavrin://invite?token=x', 'tavrin://invite'],
  ['tavrin://chapter-codes/ab12?token=x', 'tavrin://chapter-codes/ab12'],
  [`${webAppURL}/syllabus/s1/chapter/c1/version/2#x`, `${webAppURL}/syllabus/s1/chapter/c1/version/2`],
  [`${webAppURL}/platform/photos/1.jpg`, webAppURL],
  ['9,5/10', '9,5/10'],
  ['1ª série - Água / solo', '1ª série - Água / solo'],
])('of %s an event tells %s', (link, expected) => {
  track('Opened', { link, links: [link] });
  expect(told()).toEqual([['productAnalytics', 'track', 'Opened', { link: expected, links: [expected], ...inClass }]]);
});
