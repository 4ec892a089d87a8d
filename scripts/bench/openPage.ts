import { newDevice, openSchool } from '../../journeys/support';

/** Prints the median ms until the page named by the environment can be used. */
async function openPage() {
  const { USABLE = '', ROUNDS = '5' } = process.env;
  const school = await openSchool();
  const times: number[] = [];
  for (let round = 0; round < Number(ROUNDS); round++) {
    const { page, close } = await newDevice();
    const from = performance.now();
    await page.goto(school.address, { waitUntil: 'commit' });
    await page.getByTestId(USABLE).waitFor();
    times.push(performance.now() - from);
    await close();
  }
  await school.close();
  return times.sort((one, other) => one - other)[Math.floor(times.length / 2)];
}

openPage().then((median) => console.log(median));
