/*
 * Checks that small changes redraw only what they concern. Two components are replaced by wrappers
 * that note their name in a shared set and then draw the real one. Each check empties the set just
 * before the action and reads it afterwards.
 */
import '@/actions/testing/pretendAll';
import { fireEvent } from '@testing-library/react-native';
import { openLine } from '@/actions/testing/openLine';
import { openGuide } from './testing/openGuide';

/**
 * The factories below may use this variable only because its name starts with "mock": Jest moves
 * them above the imports and refuses other outside names.
 */
const mockDrawn = new Set<string>();
jest.mock('./plan/WeekDayHeader', () => {
  const { WeekDayHeader } = jest.requireActual('./plan/WeekDayHeader');
  return {
    WeekDayHeader(props: { name: string }) {
      mockDrawn.add(props.name);
      return <WeekDayHeader {...props} />;
    },
  };
});
jest.mock('@/ui/exercises/ExerciseRenderer', () => {
  const { ExerciseRenderer } = jest.requireActual('@/ui/exercises/ExerciseRenderer');
  return {
    ExerciseRenderer(props: { index: number }) {
      mockDrawn.add(`exercise ${props.index}`);
      return <ExerciseRenderer {...props} />;
    },
  };
});

test('a marked step draws its own day again, and a letter no other exercise', async () => {
  const line = openLine();
  const student = await openGuide(line);
  await student.showPlan();
  await student.openStep('Ir para a lista de vídeos');
  mockDrawn.clear();
  await student.press('Concluir');
  await student.press('Voltar para o meu plano');
  expect([...mockDrawn]).toEqual(['Quarta']);

  await student.openStep('Ir para atividades que ficaram para trás');
  // Shows that the exercises do pass through the wrapper. Without this, the empty set below would
  // prove nothing.
  expect(mockDrawn.size).toBeGreaterThan(3);
  await student.press('Responda aqui ou no seu caderno...');
  mockDrawn.clear();
  fireEvent.changeText(student.view().getByLabelText('Sua resposta'), 'P');
  // Gives redraws that start late the time to show up.
  await student.wait(5000);
  expect([...mockDrawn]).toEqual([]);
});
