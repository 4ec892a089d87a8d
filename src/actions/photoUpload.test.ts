/*
 * Uploads a photo from the device's files to a pretend school and follows it in the state under
 * its local address. The first test checks that overlapping and repeated requests lead to one
 * upload. The second checks that a failure is shown to the student and does not block a new
 * attempt.
 */
import { addressOf, folders, writeText } from '@/platform/files';
import { device } from '@/platform/pretend';
import { uploadPhoto, uploadPhotos } from './photoUpload';
import { openAs } from './testing/openAs';

jest.mock('@/store/persistence/storages', () => jest.requireActual('./testing/pretendStorages'));

const uri = addressOf(`${folders.documents}/fotos/lição 1.jpg`);

async function open() {
  await writeText(`${folders.documents}/fotos/lição 1.jpg`, 'a photo');
  const app = await openAs('lia');
  const { token } = app.user;
  // Empties the list in place, so that reports made while logging in are not counted.
  device.told.length = 0;
  return {
    ...app,
    upload: () => app.dispatch(uploadPhoto(token, uri)),
    uploadAll: (uris: string[]) => app.dispatch(uploadPhotos(token, uris)),
    getUpload: () => app.getState().photoUploads[uri],
    uploads: () => app.school.control.received('/homework-photos'),
    reports: () => device.told.filter(({ call }) => call === 'exception'),
  };
}

it('uploads a photo once, however often it is asked to', async () => {
  const { school, upload, uploadAll, getUpload, uploads } = await open();
  // Not awaited on purpose: the same photo, listed twice, is still on its way when the next line
  // asks for it again.
  uploadAll([uri, uri]);
  await upload();
  // `upload` may resolve while the earlier call is still at work, so the test waits for the state
  // to say that it is over.
  while (getUpload()?.inProgress) await new Promise((resolve) => setTimeout(resolve, 5));
  await upload();
  expect(getUpload()).toMatchObject({ success: true, remoteURI: expect.stringMatching(/^http/) });
  const [file] = Object.values(school.state.files).slice(-1);
  expect(Buffer.from(file?.data ?? '', 'base64').toString()).toBe('a photo');
  expect(uploads()).toHaveLength(1);
  // The local address has letters that a header can't carry as they are, so it travels encoded and
  // is decoded for the comparison.
  expect(decodeURI(uploads()[0]?.headers['x-local-file-path'] ?? '')).toBe(uri);
});

// The last column is the number of exceptions reported. A 201 counts as a failure even with an
// address in its reply, and it is the only one of the three that is reported.
it.each([
  ['a line that broke', { kind: 'refuse connection' }, 0],
  ['a status other than 200', { kind: 'fail', status: 201, body: { photo_uri: 'http://a' } }, 1],
  ['a reply without an address', { kind: 'fail', status: 200, body: {} }, 0],
] as const)('after %s it tells the student, and uploads again when asked', async (_, fault, reported) => {
  const { school, upload, getState, getUpload, reports } = await open();
  // The fault is used up by the first upload, so the second one below gets through.
  school.control.fault({ path: '/homework-photos', times: 1, ...fault });
  await upload();
  expect(getUpload()).toMatchObject({ failed: true, inProgress: false, error: { message: expect.any(String) } });
  expect(getState().notification?.status).toBe('error');
  expect(reports()).toHaveLength(reported);
  await upload();
  expect(getUpload()?.success).toBe(true);
});
