import '@/actions/testing/pretendAll';
import { act, fireEvent } from '@testing-library/react-native';
import { Image } from 'react-native';
import { createChance } from '@/actions/testing/notebooks/chance';
import { openLine } from '@/actions/testing/openLine';
import { teardownGraphQL } from '@/data/graphql/loadedClient';
import * as files from '@/platform/files/files';
import { device } from '@/platform/pretend/pretend';
import * as keyValueStore from '@/platform/storage/keyValueStore';
import { openDevice } from './testing/openDevice';

/** Makes the device as empty as it comes from the shop. */
async function renewDevice() {
  await device.restart();
  await files.remove(files.folders.documents);
  await keyValueStore.remove(await keyValueStore.keys());
  await teardownGraphQL();
}

/** Presses things at random, and goes back when nothing has changed. Gives the texts on screen after each step. */
async function walk(username: string, seed: number, isPlain: boolean) {
  await renewDevice();
  const line = openLine();
  if (isPlain) line.school.control.answerPlainly();
  const { pick } = createChance(seed);
  const phone = await openDevice(line, username);
  const seen = [phone.look()];
  for (let left = 12; left > 0; left -= 1) {
    if (seen.at(-1) === seen.at(-2)) act(() => void device.back());
    else fireEvent.press(pick(phone.view().getAllByRole(/^(button|link|tab)$/)));
    await phone.wait();
    seen.push(phone.look());
  }
  return seen;
}

test.each([
  ['lia', 8],
  ['caio', 11],
  ['rosa', 12],
])('%s finds at a plain server what every other shows', async (username, seed) => {
  jest.spyOn(Image, 'getSize').mockReturnValue(undefined as never);
  expect(await walk(username, seed, true)).toEqual(await walk(username, seed, false));
});
