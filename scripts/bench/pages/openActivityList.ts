import { compareWithPlainCards } from './compareWithPlainCards';

compareWithPlainCards({
  username: 'lia',
  async prepare(page) {
    await page.getByTestId('home-tab-homework').tap();
    await page.getByTestId('grid-item-0').waitFor();
  },
  findRoute: (page) =>
    page.evaluate(() => {
      const syllabi = window.store.getState().syllabiResource.data ?? [];
      const initiallySelectedSyllabusId = syllabi.find(({ title }) => title === 'Ciências 6º ano')?.id ?? '';
      return { screen: 'HomeworkBySyllabus', props: { initiallySelectedSyllabusId } };
    }),
});
