import { after, before } from 'node:test';
import { type Device, newDevice, openSchool } from './support';

/** Each file of journeys has a school and a device: it runs in a process of its own. The page stands at the login. */
export let school: Awaited<ReturnType<typeof openSchool>>;
export let device: Device;

async function open() {
  school = await openSchool();
  device = await newDevice();
  await device.page.goto(school.address);
}

/** For files with a `before` of their own: that begins together with the one below, so it must await this. */
export const opened = open();

before(() => opened);
after(async () => {
  await device.close();
  await school.close();
});
