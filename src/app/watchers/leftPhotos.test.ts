import { waitFor } from '@testing-library/react-native';
import { openAs } from '@/actions/testing/openAs';
import { describeAttachment } from '@/model/attachments/attachmentsReducer';
import type { ExtraContentDraft } from '@/model/records/materials';
import { list } from '@/platform/files/files';
import { nameOf } from '@/platform/files/paths';
import { passingPhotos } from '@/platform/media/keepPhoto';
import { pick } from '@/platform/media/photos';
import { watchLoginChanges } from './watchLoginChanges';

const takePhoto = async () => (await pick('camera', { quality: 1 }))?.[0]?.address ?? '';

test.each(['start', 'sign-out'])('a photo leaves the device at the next %s, unless a form needs it', async (next) => {
  const store = await openAs('caio');
  const start = () => watchLoginChanges(store as never, jest.fn());
  if (next === 'sign-out') start();
  const [sent, inForm] = [await takePhoto(), await takePhoto()];
  expect(await list(passingPhotos)).toEqual(expect.arrayContaining([nameOf(sent), nameOf(inForm)]));

  const data = { type: 'image', image: inForm, mimeType: 'image/jpeg' } as const;
  const draft = { attachments: [] } as Partial<ExtraContentDraft> as ExtraContentDraft;
  const entries = [{ id: '1', status: 'loading', data, object: describeAttachment(data) } as const];
  store.dispatch({ type: 'FORM_KEPT', place: 'create', form: { draft, entries } });
  if (next === 'start') start();
  else store.dispatch({ type: 'LOGOUT_SUCCESS' });
  await waitFor(async () => expect(await list(passingPhotos)).toEqual([nameOf(inForm)]));
});
