import { act, render } from '@testing-library/react-native';
import { Provider } from 'react-redux';
import { openAs } from '@/actions/testing/openAs';
import { eventBus } from '@/common/eventBus';
import { getMyActivityAnswers } from '@/data/selectors/activityAnswers';
import { addressOf, folders, writeText } from '@/platform/files/files';
import { device } from '@/platform/pretend/pretend';
import { useAppSelector } from '@/store/hooks';
import { saveAnswer } from './answers';
import { uploadPhoto, uploadPhotos } from './photoUpload';

jest.mock('@/store/persistence/storages', () => jest.requireActual('@/actions/testing/pretendStorages'));

const uri = addressOf(`${folders.documents}/fotos/lição 1.jpg`);

async function open() {
  await writeText(`${folders.documents}/fotos/lição 1.jpg`, 'a photo');
  const app = await openAs('lia');
  const { token } = app.user;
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
  uploadAll([uri, uri]);
  await upload();
  while (getUpload()?.inProgress) await new Promise((resolve) => setTimeout(resolve, 5));
  await upload();
  expect(getUpload()).toMatchObject({ success: true, remoteURI: expect.stringMatching(/^http/) });
  const [file] = Object.values(school.state.files).slice(-1);
  expect(Buffer.from(file?.data ?? '', 'base64').toString()).toBe('a photo');
  expect(uploads()).toHaveLength(1);
  expect(decodeURI(uploads()[0]?.headers['x-local-file-path'] ?? '')).toBe(uri);
});

it.each([
  ['a line that broke', { kind: 'refuse connection' }, { failed: false, reported: 0 }],
  ['a busy school', { kind: 'fail', status: 503 }, { failed: false, reported: 1 }],
  ['a school that stumbles', { kind: 'fail', status: 500 }, { failed: false, reported: 1 }],
  ['a refusal of the person', { kind: 'fail', status: 403 }, { failed: false, reported: 1 }],
  ['a school that is not found there', { kind: 'fail', status: 404 }, { failed: false, reported: 1 }],
  ['a refusal', { kind: 'fail', status: 422, body: { photo_uri: 'http://a' } }, { failed: true, reported: 1 }],
  ['a reply without an address', { kind: 'fail', status: 200, body: {} }, { failed: true, reported: 0 }],
] as const)(
  'after %s it uploads again when asked, and blames no photo for the way there',
  async (_, fault, outcome) => {
    const { school, upload, getState, getUpload, reports } = await open();
    school.control.fault({ path: '/homework-photos', times: 1, ...fault });
    await upload();
    expect(getUpload()).toMatchObject({
      failed: outcome.failed,
      inProgress: false,
      error: { message: expect.any(String) },
    });
    expect(getState().notification?.status === 'error').toBe(outcome.failed);
    expect(reports()).toHaveLength(outcome.reported);
    await upload();
    expect(getUpload()?.success).toBe(true);
  },
);

it.each([
  ['a session that is over', 401, '{}', 1],
  ['a school that stumbles', 500, '{}', 0],
  ['a page in place of the school', 200, '<!doctype html>', 0],
])('blames no photo for %s', async (_, status, body, ends) => {
  const { upload, getUpload, user } = await open();
  const refused = jest.fn();
  const stop = eventBus.subscribe('logout.forced', refused);
  device.school(() => new Response(body, { status }));
  await upload();
  stop();
  expect(getUpload()).toMatchObject({ failed: false, inProgress: false });
  expect(refused.mock.calls).toEqual(Array(ends).fill([{ token: user.token }]));
});

const question = { activityId: 'a', exerciseId: '1', questionId: 'a-b-c-d-1' };
const drawn: string[] = [];

function Photo({ localURI }: { localURI: string }) {
  drawn.push(`${localURI} ${useAppSelector(({ photoUploads }) => photoUploads[localURI])?.progress}`);
  return null;
}

function Answers() {
  const answers = useAppSelector((state) => getMyActivityAnswers(state, question));
  drawn.push('answers');
  return answers['1']?.flatMap((one) => one.photoURIs.map((localURI) => <Photo key={localURI} localURI={localURI} />));
}

it('redraws, for the progress of one photo, only what shows that photo', async () => {
  const { dispatch, getState, subscribe } = await open();
  const photoURIs = [uri, addressOf(`${folders.documents}/fotos/2.jpg`)];
  dispatch(saveAnswer({ ...question, choiceId: null, textAnswer: null, photoURIs, attachments: [] }));
  for (const localURI of photoURIs) dispatch({ type: 'PHOTO_SUBMISSION_REQUESTED', localURI });

  render(
    <Provider store={{ dispatch, getState, subscribe } as never}>
      <Answers />
    </Provider>,
  );
  expect(drawn.splice(0)).toHaveLength(3);
  for (const progress of [0.5, 0.5, 1]) {
    act(() => void dispatch({ type: 'PHOTO_SUBMISSION_PROGRESS', localURI: uri, progress }));
  }
  expect(drawn).toEqual([`${uri} 0.5`, `${uri} 1`]);
});
