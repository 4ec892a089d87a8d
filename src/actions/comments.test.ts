import './testing/pretendAll';
import { find } from '@/actions/testing/openAs';
import { type Fault, openLine } from '@/actions/testing/openLine';
import { TestDevice } from '@/actions/testing/TestDevice';
import { userAdapter } from '@/model/adapters/userAdapter';
import { createComment } from '@/model/comments/commentThreadUtils';
import { deleteComment, giveUpComment, saveComment } from './comments';

const line = openLine();
/** In ms. A request that is older can't arrive any more, and the app has repaired what a late one had undone. */
const overdue = 600_000;

async function openThread() {
  line.repair();
  const { state } = line.school;
  state.comments = [];
  const signIn = async (username: string) =>
    userAdapter.userTagsAndTagKindsFromRemote((await line.school.as(username)).token).user;
  const lia = await signIn('lia');
  const phone = await TestDevice.open(lia);
  const draft = {
    commentThreadsResourceId: 'thread',
    syllabusId: find(state.syllabi, { display_name: 'Ciências 6º ano' }).id,
    studentGroupId: find(state.studentGroups, { name: '6º A' }).id,
    text: 'Posso levra?',
  };
  const comment = createComment(draft);
  return {
    phone,
    comment,
    lia,
    davi: await signIn('davi'),
    write: (next: Partial<typeof comment>, fault?: Fault) => {
      if (fault) line.fault(fault, '/comments/');
      return line.waitFor(phone.store.dispatch(saveComment({ ...comment, ...next })));
    },
    startAnew: () => createComment(draft).id,
    atSchool: () => state.comments.flatMap(({ deleted, text }) => (deleted ? [] : [text])),
    writers: () => state.comments.map((one) => one.author_id),
    /** The texts in comment fields: not sent yet, or not confirmed by the school. */
    waiting: () => Object.values(phone.store.getState().unsentComments).map(({ text }) => text),
  };
}

/**
 * How the first request fails, and the text that the class can read although it failed. Such a text stays, and its
 * correction becomes a new comment.
 */
const faults: [string, Fault, string[]?][] = [
  ['was lost', { kind: 'lost request' }],
  ['was taken, and its reply lost', { kind: 'lost reply' }, ['Posso levra?']],
  ['was refused', { kind: 'refusal', status: 500 }],
  ['was never answered', { kind: 'late work', ms: 60_000, isSilent: true }],
  ['arrives after the next one', { kind: 'late work', ms: 60_000, isSilent: false }],
];

describe.each(faults)('a comment whose first request %s', (_, fault, read = []) => {
  test('is there once, as it was corrected', async () => {
    const { atSchool, waiting, write } = await openThread();
    await write({}, fault);
    await write({ text: 'Posso levar?' });
    await line.wait(overdue);
    expect([atSchool(), waiting()]).toEqual([[...read, 'Posso levar?'], []]);
  });

  test('is gone once its writer has emptied the field; the next one is another', async () => {
    const { atSchool, comment, phone, startAnew, waiting, write } = await openThread();
    await write({}, fault);
    await line.waitFor(phone.store.dispatch(giveUpComment(comment)));
    await write({ id: startAnew(), text: 'Eu levo' });
    await line.wait(overdue);
    expect([atSchool(), waiting()]).toEqual([[...read, 'Eu levo'], []]);
  });

  // After 200 s no late request can bring it any more.
  test.each([60, 200])('arrives %i s after a kill, and in nobody else’s name', async (seconds) => {
    const { atSchool, comment, davi, lia, phone, waiting, writers } = await openThread();
    line.fault(fault, '/comments/');
    void phone.store.dispatch(saveComment(comment));
    await line.settle();
    line.kill();
    phone.signIn(davi);
    await phone.restart();
    await line.wait(seconds * 1000);
    expect(waiting()).toEqual([]);
    phone.signIn(lia);
    await line.wait(overdue);
    expect([atSchool(), writers(), waiting()]).toEqual([['Posso levra?'], [lia.membershipId], []]);
  });
});

test('what the app was sending as it died waits in its field on another day', async () => {
  const { atSchool, comment, phone, waiting } = await openThread();
  line.fault({ kind: 'lost request' }, '/comments/');
  void phone.store.dispatch(saveComment(comment));
  await line.settle();
  line.kill();
  line.sleep(overdue);
  await phone.restart();
  await line.wait(overdue);
  expect([atSchool(), waiting()]).toEqual([[], ['Posso levra?']]);
});

test('what a teacher has deleted is not brought back by the app', async () => {
  const { atSchool, comment, phone, write } = await openThread();
  await write({}, { kind: 'late work', ms: 10_000, isSilent: false });
  await write({ text: 'Posso levar?' });
  await line.wait(20_000);
  const { id: commentId, ...place } = comment;
  await line.waitFor(phone.store.dispatch(deleteComment({ ...place, commentId })));
  await line.wait(overdue);
  expect(atSchool()).toEqual([]);
});

test('where an earlier version has sent a comment, nothing is awaited any more', async () => {
  const { comment, phone, waiting } = await openThread();
  phone.store.dispatch({ type: 'COMMENT_KEPT', comment });
  phone.store.dispatch({ type: 'WRITE_CHANGED', place: comment.id, write: { lost: 'request' } });
  await line.wait(5000);
  await phone.restart();
  expect([waiting(), phone.store.getState().writes]).toEqual([['Posso levra?'], {}]);
});

test('what the app was sending as it died is not sent once its writer has emptied the field', async () => {
  const { atSchool, comment, phone, waiting } = await openThread();
  line.fault({ kind: 'slow request', ms: 20_000 }, 'resource_scope_id');
  void phone.store.dispatch(saveComment(comment));
  await line.wait(5000);
  line.kill();
  line.setOnline(false);
  await phone.restart();
  await line.settle();
  const left = waiting();
  line.setOnline(true);
  await line.waitFor(phone.store.dispatch(giveUpComment(comment)));
  await line.wait(overdue);
  expect([left, atSchool(), waiting()]).toEqual([['Posso levra?'], [], []]);
});
