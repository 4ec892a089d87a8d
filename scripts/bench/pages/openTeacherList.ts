import { settle } from '../../../journeys/steps';
import { compareWithPlainCards } from './compareWithPlainCards';

compareWithPlainCards({
  username: 'caio',
  prepare: settle,
  findRoute: (page) =>
    page.evaluate(() => {
      const { organizationStudentGroupsResource, syllabiResource } = window.store.getState();
      const initialSyllabusId = syllabiResource.data?.find(({ title }) => title === 'Ciências 6º ano')?.id ?? '';
      const initialStudentGroupId = organizationStudentGroupsResource.data?.find(({ name }) => name === '6º A')?.id;
      return { screen: 'StudentGroupOverview', props: { initialSyllabusId, initialStudentGroupId } };
    }),
  tab: 'Atividades',
});
