import '@/actions/testing/pretendAll';
import { act } from '@testing-library/react-native';
import { find } from '@/actions/testing/openAs';
import { openLine } from '@/actions/testing/openLine';
import { openDevice } from '@/app/testing/openDevice';
import type { Route } from '@/kit/navigation';
import { device } from '@/platform/pretend/pretend';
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

test('a teacher who has just got a class finds its students', async () => {
  const line = openLine();
  const { syllabi } = line.school.state;
  const listOf = (display_name: string): Route => {
    const { id: syllabusId, student_group_ids } = find(syllabi, { display_name });
    return { screen: 'TeacherSyllabusStudentIndex', props: { syllabusId, studentGroupId: student_group_ids[0] ?? '' } };
  };
  const caio = await openDevice(line, 'caio', listOf('Ciências 6º ano'));
  act(() => device.state('background'));
  find(syllabi, { display_name: 'História 9º ano' }).teachers_membership_ids.push(caio.user.membershipId);
  line.sleep(3_600_000);
  act(() => device.state('active'));
  await caio.wait(5000);
  await caio.followLink(listOf('História 9º ano'));
  expect(caio.sees('Olga Mendonça Rios')).toBe(true);
});
