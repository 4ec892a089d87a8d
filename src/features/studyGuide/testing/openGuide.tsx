import { fireEvent } from '@testing-library/react-native';
import { Image } from 'react-native';
import type { Line } from '@/actions/testing/openLine';
import { openDevice } from '@/app/testing/openDevice';
import { requireRecord } from '@/common/invariant';
import type { StudyPlanActivity } from '../../../../school/wire/studyGuide';

export const weekLabel = /^\d\d\/\d\d a \d\d\/\d\d$/;
const setRealTimeout = globalThis.setTimeout;
const field = 'Responda aqui ou no seu caderno...';
const days = ['Segunda', 'Terça', 'Quarta', 'Quinta', 'Sexta'];

/** Finds the last step of a type, as the school holds it. */
type FindStep = (type: string) => StudyPlanActivity;

/** The study guide of Ruan, whose week before the newest one has a plan with steps of every type. */
export async function openGuide(line: Line, prepare?: (findStep: FindStep) => void) {
  jest.spyOn(Image, 'getSize').mockReturnValue(undefined as never);
  const { id } = await line.school.as('ruan');
  const getPlans = () => line.school.state.studyPlans.filter((one) => one.membership_id === id);
  const findStep: FindStep = (type) =>
    requireRecord(
      getPlans()
        .flatMap((plan) => Object.values(plan.activities_by_week_day).flat())
        .findLast((step) => step.type === type),
      `No step is a ${type}`,
    );
  prepare?.(findStep);
  const student = await openDevice(line, 'ruan', { screen: 'StudyGuideReport' });
  const { press, store, view } = student;
  const loads = () => view().queryAllByLabelText(/^Carregando/).length > 0;
  /** Waits until books and chapters are unpacked. That takes real time, which the test's own clock can't skip. */
  async function waitUntilLoaded() {
    for (let times = 0; times < 200 && loads(); times += 1) {
      await new Promise<void>((resolve) => setRealTimeout(resolve, 20));
      await student.wait(20);
    }
    await student.wait(1000);
  }
  await waitUntilLoaded();
  return {
    ...student,
    /** The student's plans, as the school holds them. */
    getPlans,
    findStep,
    getNotice: () => store().getState().notification?.message,
    async showPlan() {
      await press(weekLabel);
      const [, , before] = view().getAllByText(weekLabel);
      await press(String(before?.props.children));
      for (const day of days) if (view().queryByLabelText(`Ver Mais: ${day}`)) await press(`Ver Mais: ${day}`);
    },
    waitUntilLoaded,
    /** Opens the last step with this name. */
    async openStep(name: string) {
      await press(name);
      await waitUntilLoaded();
    },
    canPress: (text: string) => !view().getByRole('button', { name: text }).props.accessibilityState?.disabled,
    /** The text of the button that marks a step as done. */
    readButton: () => view().queryByText(/^Conclui(r|ndo)/)?.props.children ?? 'none',
    /** Answers all that can be answered on a phone, on every page that is drawn. */
    async answerAll(text = 'Porque sim') {
      for (const choice of view().queryAllByTestId('choice-touchable')) fireEvent.press(choice);
      for (let left = 20; left > 0 && student.sees(field); left -= 1) {
        await press(field);
        fireEvent.changeText(view().getByLabelText('Sua resposta'), text);
        await press('SALVAR RESPOSTA');
      }
      await student.wait(1000);
    },
    /** Presses a button twice at the same moment, before anything is drawn. */
    pressTwice(text: string) {
      const button = view().getByText(text);
      fireEvent.press(button);
      fireEvent.press(button);
    },
  };
}
