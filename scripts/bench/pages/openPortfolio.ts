import type { Page } from 'playwright-core';
import { makePhotos } from '../../../journeys/photoSteps';
import { settle, signIn } from '../../../journeys/steps';
import { newDevice, openSchool } from '../../../journeys/support';
import type { PortfolioPost } from '../../../school/wire/materials';
import { openPhotoAlone } from './openPhotoAlone';

const rounds = 6;
const photo = { width: 1600, height: 1200 };

/** Writes a portfolio post about a pupil for each photo, the newest for the first one. Returns the pupil's id. */
const tell = (page: Page, uris: string[]) =>
  page.evaluate(async (photos) => {
    const headers = { Authorization: window.store.getState().user.token ?? '' };
    const ask = async (path: string, sent: object) => {
      const reply = await fetch(`/platform${path}`, { method: 'POST', headers, body: JSON.stringify(sent) });
      if (!reply.ok) throw new Error(`${path} was refused: ${reply.status}`);
      return reply.json();
    };
    await window.store.load('allStudentsResource', {});
    const students = window.store.getState().allStudentsResource.all?.data;
    const pupil = students?.find(({ name }) => name.startsWith('Nico'))?.membershipId ?? '';
    const [post]: PortfolioPost[] = await ask(`/portfolio_posts/${pupil}`, { syllabus_ids: [] });
    for (const [index, image] of photos.entries()) {
      const happened_at = new Date(Date.now() - index * 3_600_000).toISOString();
      await ask('/portfolio_posts', { ...post, happened_at, attachments: [{ type: 'image', image }] });
    }
    return pupil;
  }, uris);

/** Ms from the press until the first photo is drawn. */
const openPortfolio = (page: Page, studentMembershipId: string, uri = '') =>
  page.evaluate(
    async ([pupil, address]) => {
      await window.store.load('portfolioPostsByStudentMembershipIdResource', {
        studentMembershipId: pupil,
        syllabusIds: [],
      });
      const start = performance.now();
      window.app.navigator.present({ screen: 'StudentPortfolioPostIndex', props: { studentMembershipId: pupil } });
      const isDrawn = () => document.querySelector<HTMLImageElement>(`img[src$="${address}"]`)?.complete;
      while (!isDrawn()) await new Promise(requestAnimationFrame);
      await new Promise((resolve) => setTimeout(resolve));
      return performance.now() - start;
    },
    [studentMembershipId, uri] as const,
  );

/** Gives the shortest time of a portfolio, and that of a photo alone. */
async function compare() {
  const school = await openSchool();
  const { page, close } = await newDevice();
  await page.goto(school.address);
  await signIn(page, 'celia');
  await settle(page);
  const uris = await makePhotos(
    page,
    Array.from({ length: 120 }, () => photo),
  );
  const pupil = await tell(page, uris);
  const plain = await page.context().newPage();

  const times: [portfolio: number, alone: number][] = [];
  for (let round = 0; round < rounds; round += 1) {
    // A page that was loaded anew has seen no photo.
    await page.bringToFront();
    await page.reload();
    await page.getByTestId('home-tab-profile').waitFor();
    await settle(page);
    const portfolio = await openPortfolio(page, pupil, uris[0]);
    await plain.bringToFront();
    await plain.goto(`${school.address}/robots.txt`);
    times.push([portfolio, await openPhotoAlone(plain, uris[0])]);
  }
  await close();
  await school.close();
  return [Math.min(...times.map(([portfolio]) => portfolio)), Math.min(...times.map(([, alone]) => alone))];
}

compare().then((times) => console.log(JSON.stringify(times)));
