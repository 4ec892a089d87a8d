import '@/actions/testing/pretendAll';
import { openLine } from '@/actions/testing/openLine';
import { openDevice } from '@/app/testing/openDevice';
import { findLia } from './testing/listScreens';

test.each([
  ['Centro', ['6º A', '6º C'], '6º C', 'Estudantes - 6º C - Centro'],
  [null, ['6º A', '6º B', '6º C', '6º D'], '6º B', 'Estudantes - 6º B - Ilha'],
])(
  'from a class of the school unit %s the tabs %j can be reached, one after the other',
  async (unit, names, other, title) => {
    const line = openLine();
    const { group, syllabus } = findLia(line);
    Object.assign(group, { school_unit: unit });
    const props = { studentGroupId: group.id, syllabusId: syllabus.id };
    const caio = await openDevice(line, 'caio', { screen: 'TeacherSyllabusStudentIndex', props });
    const readTabs = () =>
      caio
        .view()
        .getAllByRole('tab')
        .map((tab) => tab.props.testID);
    const tabs = names.map((name) => `tab-selector-${name}`);
    expect(readTabs()).toEqual(tabs);
    await caio.press(other);
    expect([caio.sees(title), readTabs()]).toEqual([true, tabs]);
  },
);
