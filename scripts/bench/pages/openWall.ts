import { settle } from '../../../journeys/steps';
import type { ExtraContent } from '../../../school/wire/materials';
import { compareWithPlainCards } from './compareWithPlainCards';

const count = 200;

compareWithPlainCards({
  username: 'caio',
  card: 'sharing-post',
  count,
  async prepare(page) {
    await settle(page);
    await page.evaluate(async (wanted) => {
      const headers = { Authorization: window.store.getState().user.token ?? '' };
      const day = 86_400_000;
      const [from, to] = [-300 * day, day].map((ms) => new Date(Date.now() + ms).toISOString());
      const query = `min_date=${from}&max_date=${to}`;
      const posts: ExtraContent[] = await (
        await fetch(`/platform/extra-contents/all-syllabi?${query}`, { headers })
      ).json();
      const body = JSON.stringify(posts.find(({ title }) => title === 'O filtro em casa'));
      for (let left = wanted; left > 0; left -= 1) {
        const saved = await fetch('/platform/extra-contents', { method: 'POST', headers, body });
        if (!saved.ok) throw new Error(`The post was refused: ${saved.status}`);
      }
      const { allExtraContentsResource: lists, syllabusIntervalsResource } = window.store.getState();
      const syllabusInterval = syllabusIntervalsResource.data?.find(({ displayName }) => displayName in lists);
      if (syllabusInterval) await window.store.load('allExtraContentsResource', { syllabusInterval });
    }, count);
  },
  findRoute: (page) =>
    page.evaluate(() => {
      const { organizationStudentGroupsResource, syllabiResource } = window.store.getState();
      const initialSyllabusId = syllabiResource.data?.find(({ title }) => title === 'Ciências 6º ano')?.id ?? '';
      const initialStudentGroupId = organizationStudentGroupsResource.data?.find(({ name }) => name === '6º A')?.id;
      const props = { initialSyllabusId, initialStudentGroupId, initialTabKey: 'syllabus-feed' };
      return { screen: 'StudentGroupOverview', props };
    }),
});
