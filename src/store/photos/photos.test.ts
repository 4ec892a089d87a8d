import type { AppAction } from '../actionTable';
import { play } from '../fixtures';

const localURI = 'file:///photo.jpg';
const error = new Error('Network request failed');
const asked: AppAction = { type: 'PHOTO_SUBMISSION_REQUESTED', localURI };
const half: AppAction = { type: 'PHOTO_SUBMISSION_PROGRESS', localURI, progress: 0.5 };
const sent: AppAction = { type: 'PHOTO_SUBMISSION_SUCCEEDED', localURI, remoteURI: 'https://photo' };
const failed: AppAction = { type: 'PHOTO_SUBMISSION_FAILED', localURI, error };

test.each<[string, AppAction[], object]>([
  ['under way', [asked, half], { inProgress: true, error: null, failed: false, success: false, progress: 0.5 }],
  [
    'asked for again',
    [asked, half, failed, asked],
    { inProgress: true, error: null, failed: false, success: false, progress: 0 },
  ],
  ['failed', [asked, half, failed], { inProgress: false, error, failed: true, success: false }],
  [
    'sent',
    [asked, half, sent],
    { inProgress: false, error: null, failed: false, success: true, remoteURI: 'https://photo' },
  ],
])('an upload %s', (_, actions, status) => {
  expect(play(actions).photoUploads[localURI]).toEqual(status);
});
