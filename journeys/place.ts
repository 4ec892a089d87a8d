import { after, before } from 'node:test';
import { type Device, newDevice, openSchool } from './support';

/** One of each for every file of journeys: it runs in a process of its own. The page stands at the school's login. */
export let school: Awaited<ReturnType<typeof openSchool>>;
export let device: Device;

async function open() {
  school = await openSchool();
  device = await newDevice();
  await device.page.goto(school.address);
}

/** For a file with a `before` of its own: all of them begin at once. */
export const opened = open();

before(() => opened);
after(async () => {
  await device.close();
  await school.close();
});
