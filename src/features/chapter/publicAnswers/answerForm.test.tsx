/*
 * Tests the form for answering, mounted in a signed-in app with a pretend school and device.
 * `openForm` returns the app together with helpers that act as a writer would, and `answers`,
 * which reads what the store has kept for this question. Many tests compare the kept answers with
 * the calls of `close`, since an answer must be saved exactly when the form closes after sending.
 * Requests are held back or made to fail, to look at the moments in between.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { googleAuthSuccess } from '@/actions/googleDrive/googleAuth';
import { openSignedIn } from '@/app/testing/openSignedIn';
import { PlaceContext, uncovered } from '@/kit/contexts/PlaceContext';
import { seeDialog } from '@/kit/testing/seeDialog';
import { device } from '@/platform/pretend/pretend';
import { PublicAnswerFormScene } from './PublicAnswerFormScene';

/**
 * The path on which uploads are held back or made to fail.
 */
const upload = '/attachments';

/** Each test answers another question, since the device keeps the earlier answers. */
let questions = 0;

async function openForm() {
  questions += 1;
  const exerciseId = `e${questions}`;
  const app = await openSignedIn('caio');
  const close = jest.fn();
  app.show(
    <PlaceContext value={{ ...uncovered, close }}>
      <PublicAnswerFormScene chapterId="c1" exerciseId={exerciseId} navigator={app.navigator} />
    </PlaceContext>,
  );
  await app.settle();
  // Cleared only after the opening has settled, so that a test starts from there with its own
  // faults.
  app.school.control.clear();
  const press = async (name: string) => {
    // Looks for a test id first and then for visible text. `getByText` throws when it finds
    // nothing, which makes `waitFor` try again.
    fireEvent.press(await waitFor(() => screen.queryByTestId(name) ?? screen.getByText(name)));
    await app.settle();
  };
  return {
    ...app,
    close,
    press,
    write: (text: string) => fireEvent.changeText(screen.getByLabelText('Sua resposta'), text),
    // Waits for one more preview than before, not for a finished upload, so it also works while
    // uploads are held back.
    async takePhoto() {
      const countAttached = () => screen.queryAllByTestId(/^attachment-preview/).length;
      const before = countAttached();
      await press('form-add-picture-button');
      await seeDialog();
      await press('Tirar uma foto');
      await waitFor(() => expect(countAttached()).toBe(before + 1));
    },
    async addLink(address: string) {
      await press('form-add-link-button');
      await seeDialog();
      fireEvent.changeText(screen.getByTestId('add-link-input'), address);
      await press('modal-insert-link');
    },
    // Each answer becomes its text and its number of attachments, such as ['Assim', 1]. Answers to
    // other questions are filtered out.
    answers: () =>
      app
        .state()
        .chapterAnswers.filter((answer) => answer.exerciseId === exerciseId)
        .map(({ attachments, textAnswer }) => [textAnswer, attachments.length]),
  };
}
const send = 'form-message-and-files-confirm-btn';

test('an answer waits for its photo under way; two presses send one', async () => {
  const { answers, close, holdBack, press, release, settle, takePhoto, write } = await openForm();
  holdBack(upload);
  write(' Assim ');
  await takePhoto();
  // Pressed without settling, so that the second press follows at once.
  fireEvent.press(screen.getByTestId(send));
  await press(send);
  // The upload is still held back: nothing may be saved and the form must stay open.
  expect([answers(), close.mock.calls.length]).toEqual([[], 0]);
  release();
  await waitFor(() => expect(close).toHaveBeenCalled());
  await settle();
  // One answer and one call of `close`, in spite of two presses. The text keeps its outer spaces.
  expect([answers(), close.mock.calls.length]).toEqual([[[' Assim ', 1]], 1]);
});

test('a photo that fails then is shown, and left out only by the next press; a link counts as typed', async () => {
  const { addLink, answers, close, holdBack, press, release, school, takePhoto, write } = await openForm();
  school.control.fault({ path: upload, kind: 'fail', status: 500 });
  holdBack(upload);
  // The link's metadata never comes, yet the link must not hold up the answer.
  school.control.fault({ path: 'link-metadata', kind: 'never answer' });
  write('Assim');
  await addLink('beira-rio.example');
  await takePhoto();
  await press(send);
  release();
  await screen.findByText('Tentar novamente');
  // The first press ends without saving, so the writer gets to see the failed photo.
  expect([answers(), close.mock.calls.length]).toEqual([[], 0]);
  // This press goes on without the photo: the one attachment counted is the link.
  await press(send);
  await waitFor(() => expect([answers(), close.mock.calls.length]).toEqual([[['Assim', 1]], 1]));
});

/** Tries to send an answer with a file of Drive. Google replies with these HTTP codes when the file is to be shared. */
async function openWithDriveFile(replies: (number | Promise<number>)[]) {
  const app = await openForm();
  // Signs in to Google beforehand, so that the test needs no sign-in screen.
  app.dispatch(googleAuthSuccess('kept'));
  device.school(async (request) => {
    const { pathname } = new URL(request.url);
    // Only paths under /google/ are answered here; all else goes on to the pretend school.
    if (!pathname.startsWith('/google/')) return app.school.fetch(request);
    if (pathname.includes('oauth')) return Response.json({ access_token: 'short' });
    if (!pathname.endsWith('/permissions')) return Response.json({ files: [{ id: 'f', name: 'Plano.pdf' }] });
    // Takes one reply per sharing request, in order, and 200 once they run out. A reply may be a
    // promise, which keeps the request open until the test resolves it.
    const status = (await replies.shift()) ?? 200;
    return Response.json({ error: { errors: [{ reason: 'insufficientFilePermissions' }] } }, { status });
  });
  app.write('Assim');
  await app.press('form-add-drive-button');
  await seeDialog();
  await app.press('Plano.pdf');
  await app.press('Adicionar');
  await app.press(send);
  await seeDialog();
  return app;
}

test('files of Drive are shared first: without the consent, or when Google refuses, nothing is saved', async () => {
  // The first request to share gets 403 and the second 200. Refusing consent uses up neither, as
  // no request is made then.
  const { answers, close, press } = await openWithDriveFile([403, 200]);
  await press('Não alterar as permissões');
  await press(send);
  await seeDialog();
  await press('Permitir');
  expect(device.alerts[0]?.message).toBe("Você não tem permissão para compartilhar o arquivo 'Plano.pdf'.");
  act(() => device.press('Fechar'));
  expect([answers(), close.mock.calls.length]).toEqual([[], 0]);
  // No dialog this time, since consent was given before; the second reply lets the answer through.
  await press(send);
  await waitFor(() => expect([answers(), close.mock.calls.length]).toEqual([[['Assim', 1]], 1]));
});

// An unmounted form saves nothing. A removed file is merely missing, so the answer is saved with 0
// attachments.
test.each([
  ['the form', () => screen.unmount(), []],
  ['a file', () => fireEvent.press(screen.getByLabelText('Remover')), [['Assim', 0]]],
])('when the teacher gives up %s while it is being shared, it is not saved', async (_, giveUp, saved) => {
  // A placeholder until the promise hands over its `resolve`, which happens at once, as the
  // promise is made.
  let answer = (_: number) => {};
  const reply = new Promise<number>((resolve) => {
    answer = resolve;
  });
  const { answers, press, settle } = await openWithDriveFile([reply]);
  await press('Permitir');
  // Must come before the reply, so that sharing succeeds only after the teacher has given up.
  giveUp();
  await settle();
  answer(200);
  await settle();
  await waitFor(() => expect(answers()).toEqual(saved));
});

test('only an empty form closes without a question', async () => {
  const { close, press, write } = await openForm();
  const leave = 'component-close-button';
  // Two spaces count as empty, so the first press closes directly. `close` is a mock, so the form
  // stays mounted for the rest of the test.
  write('  ');
  await press(leave);
  expect(close).toHaveBeenCalledTimes(1);
  write('Assim');
  await press(leave);
  act(() => device.press('Cancelar'));
  // Going back must ask as well: the count stays at 1 until 'Sair' is pressed.
  act(() => void device.back());
  expect(close).toHaveBeenCalledTimes(1);
  act(() => device.press('Sair'));
  expect(close).toHaveBeenCalledTimes(2);
});

test('without a line nothing can be sent or added, and the writer is told once', async () => {
  const { answers, dispatch, press, state, write } = await openForm();
  write('Assim');
  // Goes offline after the form was opened, as the notice depends on the change.
  act(() => void dispatch({ type: 'CONNECTION_STATUS_CHANGED', isOnline: false }));
  expect(state().notification?.message).toBe('Conecte-se a internet. Você está offline.');
  await press(send);
  await press('form-add-link-button');
  // Neither press had an effect: no answer is kept and the input for a link never opened.
  expect([answers(), screen.queryByTestId('add-link-input')]).toEqual([[], null]);
});
