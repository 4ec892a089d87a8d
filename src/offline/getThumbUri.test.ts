import { PixelRatio } from 'react-native';
import * as files from '@/platform/files/files';
import { device } from '@/platform/pretend/pretend';
import { startApp } from './testing';

const photo = `${files.folders.documents}/photos/a%b.jpg`;
const thumbnailFolder = `${files.folders.cache}/images`;

beforeEach(async () => {
  jest.spyOn(PixelRatio, 'get').mockReturnValue(2.75);
  await device.restart();
  await files.writeText(photo, 'a photo');
});

it('shrinks a picture of the device once, and once more when its file is gone', async () => {
  const { contentDatabase, getThumbUri, thumbnails } = startApp();
  const show = () => getThumbUri(files.addressOf(photo));
  const [first] = await Promise.all(Array.from({ length: 100 }, show));
  expect(await show()).toBe(first);
  expect(await files.list(thumbnailFolder)).toHaveLength(1);
  expect(first).toMatch(/^file:\/\//);

  await files.remove(files.pathOf(first ?? ''));
  const again = await show();
  expect(await files.readText(files.pathOf(again))).toBe('a photo');
  const records = contentDatabase.db.find(thumbnails).all();
  expect(records).toMatchObject([{ height: 100, width: 100 }]);
  // The app's folder has another path after an update on iOS.
  expect(JSON.stringify(records)).not.toContain(files.folders.documents);

  await getThumbUri(files.addressOf(photo), 50, 80);
  expect(contentDatabase.db.find(thumbnails).count()).toBe(2);
  await files.remove(photo);
  await expect(getThumbUri(files.addressOf(photo), 10, 10)).rejects.toThrow('Source image not found');
});

it('leaves pictures of the network to their service', async () => {
  const { getThumbUri } = startApp();
  expect(await getThumbUri('https://pics.test/upload/upload/a.png', 36, 40)).toBe(
    'https://pics.test/upload/w_40,h_36,dpr_2,c_fill/upload/a.png',
  );
  expect(await getThumbUri('https://pics.test/a.png')).toBe('https://pics.test/a.png');
});

it('gives the square thumbnails of older versions their height', async () => {
  const { contentDatabase, thumbnails } = startApp();
  const { open } = jest.requireActual<typeof import('@/platform/database/objectDatabase')>(
    '@/platform/database/objectDatabase',
  );
  const { height: _, ...fields } = thumbnails.fields;
  const old = open('older-chapters', { version: 2, tables: [{ name: 'Thumbnail', fields }] });
  old.write(() => old.save({ name: 'Thumbnail', fields }, { imageUri: 'a', thumbUri: 'b', width: 40 }));
  contentDatabase.setup('older-');
  expect(contentDatabase.db.find(thumbnails).all()).toEqual([{ imageUri: 'a', thumbUri: 'b', width: 40, height: 40 }]);
});
