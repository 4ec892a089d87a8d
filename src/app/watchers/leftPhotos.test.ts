import { waitFor } from '@testing-library/react-native';
import { uploadAttachment } from '@/actions/attachments/attachmentUploads';
import { uploadProfilePicture } from '@/actions/profile';
import { openAs } from '@/actions/testing/openAs';
import { describeAttachment } from '@/model/attachments/attachmentsReducer';
import type { ExtraContentDraft } from '@/model/records/materials';
import { list } from '@/platform/files/files';
import { nameOf } from '@/platform/files/paths';
import { passingPhotos } from '@/platform/media/keepPhoto';
import { pick } from '@/platform/media/photos';
import { watchLoginChanges } from './watchLoginChanges';

const takePhoto = async () => (await pick('camera', { quality: 1 }))?.[0]?.address ?? '';

test('a photo leaves the device once the school has it, and at the sign-out unless a form still needs it', async () => {
  const { school, user, ...store } = await openAs('caio');
  watchLoginChanges(store as never, jest.fn());
  const photos = { attached: '', portrait: '', refused: '', inForm: '' };
  for (const use of Object.keys(photos) as (keyof typeof photos)[]) photos[use] = await takePhoto();
  const left = async () => {
    const names = await list(passingPhotos);
    return Object.entries(photos).flatMap(([use, address]) => (names.includes(nameOf(address)) ? use : []));
  };

  await uploadAttachment(user, photos.attached, 'image/jpeg');
  await store.dispatch(uploadProfilePicture(user, { uri: photos.portrait, type: 'image/jpeg' }));
  school.control.fault({ path: '/attachments', kind: 'fail', status: 500 });
  await expect(uploadAttachment(user, photos.refused, 'image/jpeg')).rejects.toThrow('500');
  expect(await left()).toEqual(['refused', 'inForm']);

  const data = { type: 'image', image: photos.inForm, mimeType: 'image/jpeg' } as const;
  const draft = { attachments: [] } as Partial<ExtraContentDraft> as ExtraContentDraft;
  const entries = [{ id: '1', status: 'loading', data, object: describeAttachment(data) } as const];
  store.dispatch({ type: 'FORM_KEPT', place: 'create', form: { draft, entries } });
  store.dispatch({ type: 'LOGOUT_SUCCESS' });
  await waitFor(async () => expect(await left()).toEqual(['inForm']));
});
