import { act, fireEvent, within } from '@testing-library/react-native';
import { type Line, openLine } from '@/actions/testing/openLine';
import { Screen } from '@/app/Screen';
import { openDevice } from '@/app/testing/openDevice';
import { requireRecord } from '@/common/invariant';
import type { ScreenNavigator } from '@/kit/navigation';
import type { Activity } from '@/model/records/activity';
import { device as pretendDevice } from '@/platform/pretend/pretend';

const draftTitle = 'O que há debaixo da grama?';

interface Opening {
  line?: Line;
  /** Changes to the sample school's draft, which the wizard then opens. Absent for new homework. */
  draft?: object;
  /** Another homework to start from. */
  reusedHomework?: Activity;
  /** The name of the class for which the wizard is opened. */
  className?: string;
  /** Whether homework for the classroom has dates. */
  isClassroomScheduled?: boolean;
}

/**
 * Opens the wizard as Caio, a teacher. The chapter begins with a multiple-choice question, an essay question, and an
 * exercise of two multiple-choice questions.
 */
export async function openWizard(opening: Opening = {}) {
  const { line = openLine(), draft, reusedHomework, className, isClassroomScheduled = true } = opening;
  const { state } = line.school;
  const kept = requireRecord(
    state.activities.find(({ title }) => title === draftTitle),
    'There is no such draft',
  );
  const [chapterId = ''] = kept.chapter_ids;
  const syllabusId = kept.syllabus_id ?? '';
  if (draft) Object.assign(kept, draft);
  else state.activities = state.activities.filter((one) => !one.chapter_ids.includes(chapterId));
  const group = state.studentGroups.find(({ name }) => name === className);
  const before = new Set(state.activities.map(({ id }) => id));
  before.delete(kept.id);

  let navigator: ScreenNavigator | undefined;
  const caio = await openDevice(
    line,
    'caio',
    {
      screen: 'HomeworkCreation',
      props: { chapterId, syllabusId, studentGroupId: group?.id, homeworkId: draft && kept.id, reusedHomework },
    },
    (route, given) => {
      navigator = given;
      return <Screen navigator={given} route={route} />;
    },
  );
  /** Waits for the wizard: a busy machine takes its time to unpack the chapter. */
  async function arrive() {
    for (let left = 200; left > 0 && !caio.sees(/CONTINUAR|não tem questões|Ops/); left -= 1) await caio.wait(1000);
  }
  await arrive();
  if (!isClassroomScheduled) {
    await caio.leave();
    const { membershipId } = caio.user;
    caio.store().dispatch({ type: 'FEATURES_RECEIVED', featuresByMembershipId: { [membershipId]: [] } as never });
    await caio.press('Início');
    await arrive();
  }
  const nameOf = (id?: string | null) => state.studentGroups.find((one) => one.id === id)?.name;
  const wizard = {
    ...caio,
    line,
    chapterId,
    syllabusId,
    async restart() {
      await caio.restart();
      await arrive();
    },
    /** Ticks these questions, counted from 1. */
    async tick(...questions: number[]) {
      for (const question of questions) {
        const card = caio.view().getByTestId(`exercise-card-${question - 1}`);
        fireEvent.press(within(card).getByText('USAR QUESTÃO'));
        await caio.wait();
      }
    },
    async toClasses(situation: 'Em casa' | 'Em sala de aula') {
      await caio.press('CONTINUAR');
      await caio.press(situation);
      await caio.press('CONTINUAR');
    },
    /** Gives these classes the homework until the day that the sheet proposes. */
    async schedule(...names: string[]) {
      for (const name of names) {
        await caio.press(name);
        await caio.press('Confirmar datas');
      }
    },
    /** Opens another screen over the wizard. */
    async openAnother() {
      act(() => navigator?.present({ screen: 'ProfileCredits' }));
      await caio.wait();
    },
    /** Opens the draft that has come to the school since the wizard opened. */
    async reopenDraft() {
      const draft = state.activities.find(({ id, is_draft }) => is_draft && !before.has(id));
      const props = { chapterId, syllabusId, homeworkId: draft?.id };
      act(() => navigator?.present({ screen: 'HomeworkCreation', props }));
      for (let left = 200; left > 0 && !caio.sees('Turmas'); left -= 1) await caio.wait(1000);
    },
    async back() {
      pretendDevice.back();
      await caio.wait();
    },
    async answer(text: string) {
      pretendDevice.press(text);
      await caio.wait(5000);
    },
    readNotice: () => caio.store().getState().notification?.message,
    /** What has come to the school since the wizard opened, sorted by class. */
    held: () =>
      state.activities
        .filter(({ id, is_draft }) => !before.has(id) && (is_draft || id !== kept.id || draft))
        .map((one) => ({
          to: one.is_draft ? 'draft' : (nameOf(one.student_group_id) ?? 'nobody'),
          questions: one.exercise_ids.length,
          students: one.assigned_students.length,
          from: one.start_date,
          until: one.end_date,
        }))
        .sort((one, other) => one.to.localeCompare(other.to)),
  };
  return wizard;
}
