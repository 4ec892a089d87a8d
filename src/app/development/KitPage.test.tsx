/*
 * Walks through tabs of the kit page in both school segments and fails if a named piece is missing
 * or anything was written to console.error.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { KitPage } from './KitPage';

it('draws every piece of the kit, for all school years, without a complaint of the toolkit', () => {
  // Set before the render, so that timers started by the pieces wait for the test to move the
  // clock.
  jest.useFakeTimers();
  // The spy records the calls and still lets them through, so the messages appear in the test
  // output.
  const complain = jest.spyOn(console, 'error');
  const press = (text: string) => {
    fireEvent.press(screen.getByText(text));
    // Lets a second of animations and delays run out; act applies the state updates they cause
    // before the next query.
    act(() => jest.advanceTimersByTime(1000));
  };
  render(<KitPage />);
  // The chip shows the current segment, so the first round must be 'Anos finais', the page's
  // default. Pressing it at the end of the round switches to 'Anos iniciais', which the second
  // round then finds.
  for (const segment of ['Anos finais', 'Anos iniciais']) {
    // 'Botões' is the tab the page opens on, so it comes last: by then another tab is showing and
    // the press really changes something.
    for (const [tab, piece] of [
      ['Fichas', 'SubmitButton'],
      ['Ícones', 'TrashButton'],
      ['Cartões', 'TeacherActivityCard'],
      ['Janelas', 'ActionSheet'],
      ['Cabeçalhos', 'ToolbarHeader'],
      ['Avisos', 'oneTimeShow'],
      ['Formulários', 'DropdownInput'],
      ['Listas', 'SectionedStudentGroupList'],
      ['Mídia', 'PhotosManager, ao ler'],
      ['Destaques', 'CommentsBalloon'],
      ['Páginas', 'Carousel'],
      ['Comuns', 'BinaryRating'],
      ['Molduras', 'TextAnswerFooter'],
      ['Correção', 'AnswerGrading'],
      ['Exercícios', 'Relatório da turma'],
      ['Atividades', 'ExercisesMenu'],
      ['Relatórios', 'ReportHeader'],
      ['Leitura', 'GenericErrorPage'],
      ['Plano de estudos', 'WeekDayHeader'],
      ['Acompanhamento', 'ParticipationChip'],
      ['Botões', 'ChipButton'],
    ] as const) {
      press(tab);
      expect(screen.getByTestId(`piece-${piece}`)).toBeTruthy();
    }
    press(segment);
  }
  // Has to come before mockRestore, which also forgets the recorded calls.
  expect(complain).not.toHaveBeenCalled();
  complain.mockRestore();
  jest.useRealTimers();
});
