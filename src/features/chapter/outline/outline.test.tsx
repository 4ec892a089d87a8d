/*
 * Renders the outline of a small chapter through ChapterOutlineContainer, once per kind of viewer,
 * and checks the texts, the press and the selected row. Pages stands in as the presenter and shows
 * the first section, while a mocked navigator records what a press opens.
 */
import { fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { NavigatorContext } from '@/kit/contexts/NavigatorContext';
import type { ScreenNavigator } from '@/kit/navigation';
import { chapterSectionSpecialTypes } from '@/model/chapters/specialContents';
import { Chapter } from '@/model/models/Chapter';
import { User } from '@/model/models/User';
import { ChapterOutlineContainer, type ChapterOutlinePresenterProps } from './ChapterOutlineContainer';
import { ChapterOutlineContextProvider } from './ChapterOutlineContext';
import { SectionPageItems } from './SectionPages';

/**
 * Both boxes below hold this one cell, so each counts as "1 questão". The count goes by exercises:
 * the list of questions inside is empty.
 */
const exercise = { id: 'e', type: 'ExerciseCell', exercise: { id: '1', context: [], questions: [] } };
/**
 * The pages cover an empty title, a title in HTML tags and one with an escaped "&", besides a
 * practice page, an exercise box and a thinking routine.
 */
const chapter = Chapter.load({
  id: 'c',
  versionId: 'v',
  title: 'Misturas',
  cards: [
    { id: '1', title: '', type: 'practice', boxes: [{ id: 'b', type: 'practice_exercises', cells: [exercise] }] },
    {
      id: '2',
      title: '<p>Água</p>',
      boxes: [{ id: 'g', type: 'keep_an_eye_graph_v2', title: 'x', cells: [exercise] }],
    },
    { id: '3', title: 'Sol &amp; mar', boxes: [{ id: 't', type: 'thinking_routine', cells: [] }] },
  ],
} as never);

const present = jest.fn();
const Pages = ({ sections = [], onSectionItemPress }: ChapterOutlinePresenterProps) => (
  <SectionPageItems items={sections[0]?.sectionItems} onItemPress={onSectionItemPress} selectedItemIndex={1} />
);
/**
 * Null roles give the side bar without a user. A list of roles gives the cover, seen by a user who
 * has them.
 */
const show = (roles: ('student' | 'teacher')[] | null) =>
  render(
    <NavigatorContext value={{ present } as unknown as ScreenNavigator}>
      <ChapterOutlineContextProvider isCover={!!roles} user={roles ? User.load({ roles }) : undefined}>
        <ChapterOutlineContainer
          chapter={chapter}
          chapterSpecialContentTypes={chapterSectionSpecialTypes}
          Presenter={Pages}
        />
      </ChapterOutlineContextProvider>
    </NavigatorContext>,
  );

test('the cover counts the questions of its pages, and opens them', async () => {
  show(['student']);
  for (const text of [
    'Pratique: Sem título',
    '1 questão para você treinar',
    'De olho no gráfico: 1 questão',
    'Sol & mar',
  ]) {
    expect(screen.getByText(text)).toBeTruthy();
  }
  expect(screen.getByText('Rotina de pensamento')).toBeTruthy();
  fireEvent.press(screen.getByText('Água'));
  // The press may reach the navigator later than the event itself, hence the wait. The mock is
  // shared by the whole module, so a further press in an earlier test could upset this count.
  await waitFor(() => expect(present).toHaveBeenCalledTimes(1));
  expect(present.mock.lastCall[0]).toMatchObject({
    screen: 'ChapterLecture',
    props: { chapterId: 'c', versionId: 'v', selectedCardIndex: 1, isPreviewing: false },
  });
  screen.unmount();
  // The same chapter again: only the role differs, and with it the wording of the practice
  // subtitle.
  show(['teacher']);
  expect(screen.getByText('1 questão com resolução para a turma treinar')).toBeTruthy();
});

test('the bar beside the chapter says which page is read', () => {
  show(null);
  expect(screen.getByText('De olho no gráfico: x')).toBeTruthy();
  const selected = ['Ir para 1 - Sem título', 'Ir para 2 - Água', 'Ir para 3 - Sol & mar'].map(
    (label) => screen.getByLabelText(label).props.accessibilityState?.selected,
  );
  // Pages selects index 1, so the second row alone is selected. Finding the rows by label also
  // checks the fallback for an empty title and the removal of tags and entities.
  expect(selected).toEqual([false, true, false]);
});
