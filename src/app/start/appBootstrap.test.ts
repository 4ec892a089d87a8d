import { requireRecord } from '@/common/invariant';
import { RequestError } from '@/common/RequestError';
import { device } from '@/platform/pretend/pretend';
import * as productAnalytics from '@/platform/services/productAnalytics';
import { appBootstrap } from './appBootstrap';

const track = (name: string) => device.told.filter(({ call, args }) => call === 'track' && args[0] === name);

test('a step that fails keeps the others from nothing; notices bring their own events', () => {
  jest.spyOn(productAnalytics, 'start').mockImplementation(() => {
    throw new Error('no analytics');
  });
  appBootstrap();

  const event = { eventName: 'Nova atividade', properties: { url: 'https://x.example/a?token=1', tipo: 'prova' } };
  const data = { url: '/homeworks/a1/report?token=2', mix_panel: JSON.stringify(event) };
  device.push({ id: 'n1', body: '', data });
  device.push({ id: 'n2', body: '', data: { ...data, mix_panel: event } });
  device.push({ id: 'n3', body: '', data: { mix_panel: '{' } });
  device.push({ id: 'n4', body: '' });
  device.openPush({ id: 'n5', body: '', data: { ...data, mix_panel: '{"eventName":"Nova atividade"}' } });
  expect(track('Nova atividade - Push Received').map(({ args }) => args[1])).toEqual([
    expect.objectContaining({ notificationID: 'n1', url: 'https://x.example', tipo: 'prova' }),
  ]);
  expect(track('Nova atividade - Push Opened').map(({ args }) => args[1])).toEqual([
    expect.objectContaining({ notificationID: 'n5', url: '/homeworks/a1/report' }),
  ]);
});

test('refused requests are grouped by endpoint, other errors as they come', () => {
  appBootstrap();
  const start = device.told.findLast(({ call, service }) => service === 'crashReports' && call === 'start');
  const [, describe] = requireRecord(start, 'Crash reports were not started').args as [
    string,
    (error: unknown) => unknown,
  ];
  const refused = new RequestError('refused', 403, { url: 'https://x.example/activities/12?a=b', method: 'GET' });
  expect(describe(refused)).toMatchObject({
    fingerprint: ['RequestError', 'GET', '403', 'https://x.example/activities/:id'],
    message: '403 on GET https://x.example/activities/:id',
  });
  expect(describe(new Error('other'))).toBeNull();
});
