import { bundle } from '../bundle.mjs';
import { readFigures } from './readFigures.mjs';

/** Each `page` measures how long a screen takes until it can be read, and the time that this is compared with. */
const screens = [
  { page: 'openGallery', name: 'a gallery of 30 photos against its first photo', limit: 6, aim: 4 },
  { page: 'openPortfolio', name: 'a portfolio of 120 posts against its first photo', limit: 4, aim: 2 },
  { page: 'openActivityList', name: 'a list of 300 activities against plain HTML', limit: 1 },
  { page: 'openTeacherList', name: "a teacher's list of 300 activities against plain HTML", limit: 1 },
  { page: 'openPlan', name: 'a plan of 60 chapters against plain HTML', limit: 1 },
  { page: 'openCorrections', name: 'the answers of a class of 40 against one of 4', limit: 2, aim: 1.3 },
  { page: 'openWall', name: 'the wall of a class with 200 posts against plain HTML', limit: 1 },
  { page: 'openNewHomework', name: 'the questions for new homework against those of the chapter', limit: 1.5 },
  { page: 'openExam', name: 'an exam of 60 questions against one of 3', limit: 2, aim: 1.5 },
];

export async function* openScreens() {
  await bundle('web');
  for (const { page, ...screen } of screens) {
    const [measured, beside] = await readFigures(`scripts/bench/pages/${page}.ts`);
    yield { ...screen, measured, beside };
  }
}
