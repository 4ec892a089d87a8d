import { fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import type { ComponentProps } from 'react';
import { Dimensions } from 'react-native';
import type { ChapterSummary } from '@/model/records/studentGroup';
import { makeChapterRow, makeDescription } from '@/model/syllabi/fixtures';
import { ChapterCard } from './ChapterCard';

const begun = { isStarted: true, isActive: true, numberOfActivities: 2, numberOfExtraContents: 1 };
const phone = { width: 360, height: 740 };
const tablet = { width: 1024, height: 1366 };

function draw(window: typeof phone, props: Partial<ComponentProps<typeof ChapterCard>>) {
  jest.spyOn(Dimensions, 'get').mockReturnValue({ ...window, scale: 1, fontScale: 1 });
  render(<ChapterCard chapterData={makeChapterRow(begun)} onOpenChapter={() => {}} showFooter {...props} />);
  return screen.getAllByText(/[a-z]/i).map(({ props: { children } }) =>
    [children]
      .flat(9)
      .filter((part) => typeof part === 'string')
      .join(''),
  );
}
afterEach(() => jest.restoreAllMocks());

const head = ['CAP. 01', 'Frações'];
const creator = { canCreateHomeworkAndExtraContent: true };
const unit = makeDescription({ thematicUnit: { id: 'n', name: 'Números' } });
it.each([
  ['who may not create', phone, {}, [...head, '1 Material', '2 Atividades']],
  ['without a footer', phone, { showFooter: false }, head],
  ['a teacher without counts', phone, creator, [...head, 'ADICIONAR MATERIAL', 'CRIAR ATIVIDADE']],
  [
    'a teacher on a tablet',
    tablet,
    { ...creator, showActivityAndExtraContentCountButtons: true },
    [...head, '1 Material', 'ADICIONAR', '2 Atividades', 'CRIAR'],
  ],
  [
    'a planner',
    phone,
    {
      chapterData: makeChapterRow({ chapterPosition: 123, chapterDescription: unit }),
      showHomeworksAndExtraContents: false,
      showThematicUnitAndSubject: true,
    },
    ['CAP. 123', 'Matemática', ' • Números', 'Frações'],
  ],
])('shows to %s what that person needs', (_, window, props, texts) => {
  expect(draw(window, props)).toEqual(texts);
});

it('opens the chapter where it is pressed, and the rating from its line', async () => {
  const opened: unknown[] = [];
  const open = (...tab: unknown[]) => opened.push(tab);
  const handlers = { fullyClickable: true, onOpenChapter: open, onChapterRatingPress: open, showChapterRating: true };
  draw(phone, handlers);
  fireEvent.press(screen.getByRole('button', { name: 'Frações' }));
  fireEvent.press(screen.getByTestId('chapter-card-c1-material'));
  fireEvent.press(screen.getByTestId('chapter-card-c1-homework'));
  fireEvent.press(screen.getByText('Avaliar capítulo'));
  const rated = [expect.objectContaining({ id: 'c1' }), 'content', 'Listagem de Capítulos'];
  await waitFor(() => expect(opened).toEqual([[], ['attachments'], ['homework'], rated]));

  const chapterSummary = { chapterRated: true } as ChapterSummary;
  draw(phone, { ...handlers, chapterData: makeChapterRow({ chapterSummary }) });
  fireEvent.press(screen.getByText('Capítulo Avaliado'));
  expect(opened.at(-1)).toEqual(rated);
});
