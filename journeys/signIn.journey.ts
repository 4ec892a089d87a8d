import { after, before, test } from 'node:test';
import { signIn } from './steps';
import { type Device, newDevice, openSchool } from './support';

let school: Awaited<ReturnType<typeof openSchool>>;
let device: Device;

before(async () => {
  school = await openSchool();
  device = await newDevice();
});
after(async () => {
  await device.close();
  await school.close();
});

test('everyone signs in, stays signed in after a reload, and signs out', async () => {
  const { page } = device;
  await page.goto(school.address);
  for (const username of ['lia', 'caio', 'rosa']) {
    const account = school.accounts.find((one) => one.username === username);
    if (!account) throw new Error(`${username} has no account`);
    await signIn(page, account);
    await page.reload();
    await page.getByTestId('home-tab-profile').click();
    await page.getByText(account.name).waitFor();
    await page.getByText('Colégio Beira-Rio').waitFor();
    await page.getByTestId('logout-btn').click();
    await page.getByTestId('username-input').waitFor();
    await page.reload();
    await page.getByTestId('username-input').waitFor();
  }
});
