import '@/actions/testing/pretendAll';
import { createChapter } from '@/actions/testing/notebooks/chapter';
import { answer, type Content, driveFile, photo } from '@/actions/testing/notebooks/content';
import { createExam } from '@/actions/testing/notebooks/exam';
import { type Notebook, sendAll, tellHeld } from '@/actions/testing/notebooks/Notebook';
import { openDevices } from '@/actions/testing/notebooks/openDevices';
import { firstQuestion, secondQuestion } from '@/actions/testing/notebooks/questions';
import { openLine } from '@/actions/testing/openLine';
import type { TestDevice } from '@/actions/testing/TestDevice';
import { device as pretendDevice } from '@/platform/pretend/pretend';
import { cleanPreviousChapterAnswer, markChapterAnswerAsFinal } from './answers';
import { uploadPhotos } from './photoUpload';

jest.mock('@/platform/network/transfers', () => jest.requireActual('@/actions/testing/pretendTransfers'));

pretendDevice.os = 'ios';
const line = openLine();

let phone: TestDevice;
let tablet: TestDevice;
beforeEach(async () => {
  line.repair();
  [phone, tablet] = await openDevices(line);
});

/** Each of the sequences below has lost an answer once. */
function describeNotebook(notebook: Notebook, tests: (use: ReturnType<typeof handle>) => void) {
  describe(`in the ${notebook.id}`, () => tests(handle(notebook)));
}

const handle = (notebook: Notebook) => ({
  notebook,
  write: (device: TestDevice, content: Partial<Content>, question = firstQuestion) =>
    notebook.write(device, question, answer(content)),
  /** Sends, and waits for the reply. */
  async sync(device: TestDevice) {
    notebook.sync(device);
    await line.settle();
  },
  /** Sends everything, and gives the school the time to work off what it has received. */
  async sendAll(device: TestDevice) {
    await sendAll(line, notebook, device);
    await line.wait(200_000);
  },
  held: (question = firstQuestion) => tellHeld(line, notebook, question),
});

describeNotebook(createExam(line), ({ notebook: exam, write, sync, sendAll, held }) => {
  beforeEach(() => exam.open(phone));

  it('a request that took too long arrives no more', async () => {
    write(phone, { textAnswer: 'velha' });
    line.fault({ kind: 'slow request', ms: 180_000 });
    await sync(phone);
    await line.wait(25_000);
    write(phone, { textAnswer: 'nova' });
    await sendAll(phone);
    expect(held()).toBe('nova');
  });

  it('a request that was given up is worked off after a newer one', async () => {
    write(phone, { textAnswer: 'velha' });
    line.fault({ kind: 'late work', ms: 60_000, isSilent: false });
    await sync(phone);
    write(phone, { textAnswer: 'nova' });
    await sendAll(phone);
    expect(held()).toBe('nova');
    expect(exam.isWaiting(phone)).toBe(false);
  });

  it('an answer that had left without its photo is worked off after the whole one', async () => {
    write(phone, { textAnswer: 'velha' });
    await sendAll(phone);
    write(phone, { photoURIs: [photo('a.jpg')] });
    line.fault({ kind: 'lost reply' }, '/homework-photos');
    line.fault({ kind: 'late work', ms: 60_000, isSilent: false }, '/answers');
    await sync(phone);
    await sync(phone);
    await line.wait(70_000);
    expect(held()).toBe('');
    await exam.open(phone);
    await sendAll(phone);
    expect(held()).toBe('a.jpg');
  });

  it('a page that speaks in place of the school takes no answer', async () => {
    write(phone, { textAnswer: 'Sim' });
    line.fault({ kind: 'refusal', status: 200 });
    await sync(phone);
    expect(exam.isWaiting(phone)).toBe(true);
    await sendAll(phone);
    expect(held()).toBe('Sim');
  });

  it('blanks made on opening cover no answer of another device', async () => {
    await exam.open(tablet);
    write(tablet, { textAnswer: 'Sim' });
    await sync(tablet);
    await exam.open(phone);
    await sync(phone);
    expect(held()).toBe('Sim');
  });

  it('an answer that was taken back does not return with the list', async () => {
    write(phone, { textAnswer: 'Sim' });
    await sync(phone);
    write(phone, { textAnswer: '' });
    await exam.refresh(phone);
    await sync(phone);
    expect(held()).toBe('');
  });

  it.each([
    ['attachments', { attachments: [driveFile('velho')] }, { attachments: [driveFile('novo')] }, 'novo'],
    ['photos', { photoURIs: [photo('1.jpg')] }, { photoURIs: [photo('1.jpg'), photo('2.jpg')] }, '1.jpg + 2.jpg'],
  ])('%s that change while the request runs are sent again', async (_, before, after, expected) => {
    write(phone, before);
    line.fault({ kind: 'slow reply', ms: 5000 }, '/answers');
    await sync(phone);
    write(phone, after);
    await line.wait(5000);
    await sync(phone);
    expect(held()).toBe(expected);
  });

  it.each([
    ['text', { textAnswer: 'velha' }],
    ['photo', { photoURIs: [photo('velha.jpg')] }],
  ])('a %s that the other device has replaced stays replaced', async (_, before) => {
    write(phone, before);
    await sync(phone);
    await exam.open(tablet);
    write(tablet, { textAnswer: 'nova' });
    await sync(tablet);

    await exam.open(phone);
    write(phone, { textAnswer: 'outra' }, secondQuestion);
    await sync(phone);
    expect([held(), held(secondQuestion)]).toEqual(['nova', 'outra']);
  });

  it('an attachment of a kind that only a newer service knows goes back to it as it came', async () => {
    const hologram = { type: 'hologram', file_id: 'h' };
    write(phone, { attachments: [hologram as never] });
    line.takeReceived();
    await sync(phone);
    const [sent] = line.takeReceived();
    expect(JSON.parse(sent?.body ?? '').answers.one[0].attachments).toEqual([hologram]);
  });

  it('an uploaded photo is known after an update has moved the folder', async () => {
    write(phone, { photoURIs: [photo('1.jpg')] });
    line.fault({ kind: 'lost reply' }, '/answers');
    await sync(phone);
    await line.wait(1000);
    line.kill();
    await phone.restart({ isMoved: true });
    line.takeReceived();
    await sync(phone);
    expect(held()).toBe('1.jpg');
    expect(line.takeReceived().map(({ path }) => path)).toEqual(['/homeworks/exam/answers']);
  });
});

describeNotebook(createChapter(line), ({ notebook: chapter, write, sync, sendAll, held }) => {
  it('an answer that is given while a deletion runs comes after it', async () => {
    write(phone, { textAnswer: 'Um' });
    await sync(phone);
    line.fault({ kind: 'late work', ms: 5000, isSilent: true }, '/exercises/');
    phone.store.dispatch(cleanPreviousChapterAnswer({ activityId: chapter.id, ...firstQuestion }));
    await line.settle();
    write(phone, { textAnswer: 'Dois' }, secondQuestion);
    await sync(phone);
    await line.wait(1000);
    line.kill();
    await line.wait(5000);
    await phone.restart();
    await sendAll(phone);
    expect([held(), held(secondQuestion)]).toEqual(['', 'Dois']);
  });

  it('the end of an exercise is told although its answer was just sent', async () => {
    write(phone, { textAnswer: 'Sim' });
    line.fault({ kind: 'slow reply', ms: 5000 }, 'POST');
    await sync(phone);
    phone.store.dispatch(markChapterAnswerAsFinal({ activityId: chapter.id, ...firstQuestion }));
    await line.wait(10_000);
    expect(held()).toBe('Sim + final');
  });

  it('a deletion spares what the other device answered in the same exercise', async () => {
    write(phone, { textAnswer: 'Um' });
    await sync(phone);
    write(tablet, { textAnswer: 'Dois' }, secondQuestion);
    await sync(tablet);
    phone.store.dispatch(cleanPreviousChapterAnswer({ activityId: chapter.id, ...firstQuestion }));
    await line.settle();
    expect([held(), held(secondQuestion)]).toEqual(['', 'Dois']);
  });

  it('a deletion that was given up is worked off after a new answer', async () => {
    write(phone, { textAnswer: 'velha' });
    await sync(phone);
    line.fault({ kind: 'late work', ms: 60_000, isSilent: false }, '/exercises/');
    phone.store.dispatch(cleanPreviousChapterAnswer({ activityId: chapter.id, ...firstQuestion }));
    await line.settle();
    write(phone, { textAnswer: 'nova' });
    await sendAll(phone);
    expect(held()).toBe('nova');
  });

  it('an answer that arrives after its deletion goes, though the school has filled in what its link lacked', async () => {
    line.fault({ kind: 'late work', ms: 60_000, isSilent: false }, 'POST');
    write(phone, { textAnswer: 'Sim', attachments: [{ type: 'uri', uri: 'https://beira-rio.example' }] });
    await sync(phone);
    phone.store.dispatch(cleanPreviousChapterAnswer({ activityId: chapter.id, ...firstQuestion }));
    await line.wait(70_000);
    await chapter.open(phone);
    await sendAll(phone);
    expect(held()).toBe('');
  });

  it('a newer text comes back although another device has finished the exercise with the older one', async () => {
    line.fault({ kind: 'late work', ms: 60_000, isSilent: false }, 'POST');
    write(phone, { textAnswer: 'Sim' });
    await sync(phone);
    write(phone, { textAnswer: 'Sim, porque evapora' });
    await sync(phone);
    await line.wait(1000);
    line.kill();
    await line.wait(60_000);
    await chapter.open(tablet);
    tablet.store.dispatch(markChapterAnswerAsFinal({ activityId: chapter.id, ...firstQuestion }));
    await sync(tablet);
    expect(held()).toBe('Sim + final');

    await phone.restart();
    await sendAll(phone);
    expect(held()).toBe('Sim, porque evapora + final');
  });

  it('an answer waits for its photo that is already on its way', async () => {
    line.fault({ kind: 'slow reply', ms: 6000 }, '/homework-photos');
    phone.store.dispatch(uploadPhotos(phone.user.token, [photo('1.jpg')]));
    write(phone, { photoURIs: [photo('1.jpg')] });
    await sync(phone);
    expect(held()).toBe('');
    await line.wait(6000);
    expect(held()).toBe('1.jpg');
  });

  it('what the other device has changed since is taken over when the chapter opens again', async () => {
    write(phone, { textAnswer: 'velha' });
    await sync(phone);
    await chapter.open(tablet);
    write(tablet, { textAnswer: 'nova' });
    await sync(tablet);
    await chapter.open(phone);
    phone.store.dispatch(markChapterAnswerAsFinal({ activityId: chapter.id, ...firstQuestion }));
    await line.settle();
    expect(held()).toBe('nova + final');
  });

  it('a drawing is found after an update has moved the folder', async () => {
    line.setOnline(false);
    write(phone, { photoURIs: [photo('desenho.jpg')] });
    await line.wait(1000);
    line.kill();
    await phone.restart({ isMoved: true });
    line.setOnline(true);
    await sync(phone);
    expect(held()).toBe('desenho.jpg');
  });
});
