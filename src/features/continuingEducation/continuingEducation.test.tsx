/*
 * Tests the scene inside a signed-in app, in two situations: the collections come back empty and
 * the screen must still offer a way out, or a book is put straight into the store and its chapters
 * are listed and opened.
 */
import { fireEvent, screen } from '@testing-library/react-native';
import { openSignedIn } from '@/app/testing/openSignedIn';
import { continuingEducationCollectionId } from '@/model/chapters/collections';
import { makeDescription } from '@/model/syllabi/fixtures';
import { ContinuingEducationScene } from './ContinuingEducationScene';

// This test has to be the first: once the continuing education book is loaded, it stays on the device.
test('without a book for teachers the screen can be closed', async () => {
  // The request for the collections gets status 200 with an empty list, so the answer arrives but
  // has no book in it.
  const { navigator, opened, settle, show } = await openSignedIn('otto', ({ school }) =>
    school.control.fault({ path: '/platform/collections', kind: 'fail', status: 200, body: [] }),
  );
  show(<ContinuingEducationScene navigator={navigator} />);
  // One round of settling may leave the loading indicator up, so this goes on until it is gone.
  // The do form settles once before the first look.
  do await settle();
  while (screen.queryByLabelText('Carregando'));
  fireEvent.press(screen.getByText('Voltar'));
  await settle();
  expect(opened).toEqual([{ screen: 'Home' }]);
});

/**
 * The book is stored under the id that the scene selects by, and before the scene is shown. The
 * fields of a chapter are spread last, so they win over the collectionId given here.
 */
async function openBook(chapters: Parameters<typeof makeDescription>[0][]) {
  const app = await openSignedIn('caio');
  const id = continuingEducationCollectionId;
  const chapterDescriptions = chapters.map((fields) => makeDescription({ collectionId: id, ...fields }));
  app.dispatch({ type: 'COLLECTIONS_RECEIVED', collections: [{ id, displayName: '', chapterDescriptions }] });
  app.show(<ContinuingEducationScene navigator={app.navigator} />);
  await app.settle();
  return app;
}

test('teachers see the published chapters in the order of their titles, and open one', async () => {
  const { opened, settle } = await openBook([
    { id: 'a', title: 'Érica' },
    { id: 'b', title: 'Avaliar' },
    { id: 'c', title: 'erica', description: 'Com texto' },
    { id: 'd', title: 'Dados', published: false },
  ]);
  // A plain comparison of strings would put "erica" before "Érica", since É has the higher
  // character code. "Dados" is unpublished; the pattern names it so that it would show up in the
  // result if it were listed.
  expect(screen.getAllByText(/^(Érica|Avaliar|erica|Dados)$/).map(({ props }) => props.children)).toEqual([
    'Avaliar',
    'Érica',
    'erica',
  ]);
  // This text was given to chapter c alone, which tells its card from the one with nearly the same
  // title.
  fireEvent.press(screen.getByText('Com texto'));
  await settle();
  expect(opened).toEqual([
    { screen: 'PreviewChapterVersionOverview', props: expect.objectContaining({ chapterId: 'c' }) },
  ]);
});
