import { settle } from '../../../journeys/steps';
import type { Syllabus } from '../../../school/wire/syllabi';
import { compareWithPlainCards } from './compareWithPlainCards';

const title = 'Ciências 6º ano';
const count = 60;

compareWithPlainCards({
  username: 'caio',
  card: 'plan-card',
  count,
  async prepare(page) {
    await settle(page);
    await page.evaluate(
      async ([name, wanted]) => {
        const headers = { Authorization: window.store.getState().user.token ?? '' };
        const plans: Syllabus[] = await (await fetch('/platform/syllabi', { headers })).json();
        const plan = plans.find(({ display_name }) => display_name === name);
        const chapters = plan?.periods.flatMap(({ chapter_plans }) => chapter_plans) ?? [];
        const many = Array.from({ length: wanted }, (_, index) => chapters[index % chapters.length]);
        const periods = plan?.periods.map((_, index) => ({ chapter_plans: index === 0 ? many : [] }));
        const body = JSON.stringify({ ...plan, periods });
        const saved = await fetch(`/platform/syllabi/${plan?.id}`, { method: 'PUT', headers, body });
        if (!saved.ok) throw new Error(`The plan was refused: ${saved.status}`);
      },
      [title, count] as const,
    );
    await page.reload();
    await page.getByTestId('home-tab-profile').waitFor();
    await settle(page);
  },
  findRoute: (page) =>
    page.evaluate((name) => {
      const syllabusId = window.store.getState().syllabiResource.data?.find((plan) => plan.title === name)?.id ?? '';
      return { screen: 'PlanningOverview', props: { syllabusId } };
    }, title),
});
