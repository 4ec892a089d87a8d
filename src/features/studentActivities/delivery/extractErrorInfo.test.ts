import { RequestError } from '@/common/RequestError';
import { extractErrorInfo } from './extractErrorInfo';

test('of a refused hand-in the request is told, and neither the reply nor the token', () => {
  const headers = { Authorization: 'Bearer t0ken' };
  const error = new RequestError('POST /answers returned HTTP 409', 409, { url: '/answers', method: 'POST', headers });
  error.addResponseText('{"answers":"Tenho medo"}');
  error.addResponseJson({ answers: 'Tenho medo' });
  const told = extractErrorInfo(new Error('The activity was not sent', { cause: error }));
  expect(told).toContain('POST /answers returned HTTP 409');
  expect(told).not.toMatch(/medo|t0ken/);
});
