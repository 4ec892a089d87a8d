import { fireEvent, within } from '@testing-library/react-native';
import { type Line, openLine } from '@/actions/testing/openLine';
import { openDevice } from '@/app/testing/openDevice';
import { requireRecord } from '@/common/invariant';
import { device as pretendDevice } from '@/platform/pretend/pretend';

const syllabus = 'Ciências 6º ano';
const group = '6º A';

type Given = Partial<Parameters<Line['school']['give']>[0]>;

/** A school without activities. */
export function openEmptyLine() {
  const line = openLine();
  line.school.state.activities.splice(0);
  return line;
}

/** Gives 6º A an activity of Caio, its science teacher. */
export const giveClass = ({ school }: Line, given: Given) =>
  school.give({ title: 'Rios', syllabus, group, start: '-2 07:00', end: '+5 22:00', students: ['lia'], ...given });

/** Opens the activities of 6º A on the screen of the class, as Caio or as somebody else. */
export async function openClass(line: Line, username = 'caio') {
  const { state } = line.school;
  const { id: initialSyllabusId } = requireRecord(
    state.syllabi.find(({ display_name }) => display_name === syllabus),
    'There is no such syllabus',
  );
  const { id: initialStudentGroupId } = requireRecord(
    state.studentGroups.find(({ name }) => name === group),
    'There is no such class',
  );
  const person = await openDevice(line, username, {
    screen: 'StudentGroupOverview',
    props: { initialSyllabusId, initialStudentGroupId },
  });
  const openTab = () => person.press('Atividades');
  await openTab();
  /** The card with this title, if it is drawn. */
  const findCard = (title: string) =>
    person
      .view()
      .queryAllByTestId('activity-card')
      .find((card) => within(card).queryByText(title));
  return {
    ...person,
    openTab,
    findCard,
    /** What the card says. */
    readCard(title: string) {
      const card = findCard(title);
      if (!card) return null;
      return within(card)
        .queryAllByText(/./)
        .map(({ props }) =>
          [props.children]
            .flat(9)
            .filter((part) => typeof part === 'string')
            .join(''),
        )
        .join(' | ');
    },
    readNotice: () => person.store().getState().notification?.message,
    /** Chooses in the card's menu. */
    async choose(title: string, option: string) {
      fireEvent.press(within(requireRecord(findCard(title), `There is no card ${title}`)).getByTestId('kebab'));
      await person.wait();
      await person.press(option);
    },
    /** Presses a button in the dialog that the phone shows. */
    async answer(text: string) {
      pretendDevice.press(text);
      await person.wait();
    },
  };
}
