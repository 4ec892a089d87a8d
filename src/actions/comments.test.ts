import { find } from '@/actions/testing/openAs';
import { type Fault, openLine } from '@/actions/testing/openLine';
import { TestDevice } from '@/actions/testing/TestDevice';
import { userAdapter } from '@/model/adapters/userAdapter';
import { createComment } from '@/model/comments/commentThreadUtils';
import { deleteComment, giveUpComment, saveComment } from './comments';

jest.mock('@/common/getTick', () => jest.requireActual('@/actions/testing/pretendTick'));
jest.mock('@/data/network/requestQueue', () => jest.requireActual('@/actions/testing/pretendQueue'));
jest.mock('@/store/persistence/storages', () => jest.requireActual('@/actions/testing/pretendStorages'));

const line = openLine();
/** In ms: nothing that was given up can arrive any more. */
const overdue = 250_000;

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
    waiting: () => Object.values(phone.store.getState().unsentComments).map(({ status }) => status),
  };
}

const faults: [string, Fault][] = [
  ['was lost', { kind: 'lost request' }],
  ['was taken, and its reply lost', { kind: 'lost reply' }],
  ['was refused', { kind: 'refusal', status: 500 }],
  ['was never answered', { kind: 'late work', ms: 60_000, isSilent: true }],
  ['arrives after the next one', { kind: 'late work', ms: 60_000, isSilent: false }],
];

describe.each(faults)('a comment whose first request %s', (_, fault) => {
  test('is there once, as it was corrected', async () => {
    const { atSchool, waiting, write } = await openThread();
    await write({}, fault);
    expect(waiting()).toEqual(['failed']);
    await write({ text: 'Posso levar?' });
    await line.wait(overdue);
    expect([atSchool(), waiting()]).toEqual([['Posso levar?'], []]);
  });

  test('is gone once its writer has emptied the field; the next one is another', async () => {
    const { atSchool, comment, phone, startAnew, waiting, write } = await openThread();
    await write({}, fault);
    phone.store.dispatch(giveUpComment(comment.id));
    await write({ id: startAnew(), text: 'Eu levo' });
    await line.wait(overdue);
    expect([atSchool(), waiting()]).toEqual([['Eu levo'], []]);
  });

  test('waits for its writer after a kill, and while somebody else is signed in', async () => {
    const { atSchool, comment, davi, lia, phone, waiting, write } = await openThread();
    line.fault(fault, '/comments/');
    void phone.store.dispatch(saveComment(comment));
    await line.settle();
    line.kill();
    await phone.restart();
    await line.settle();
    expect(waiting()).toEqual(['failed']);
    phone.signIn(davi);
    expect(waiting()).toEqual([]);
    phone.signIn(lia);
    expect(waiting()).toEqual(['failed']);
    await write({});
    await line.wait(overdue);
    expect([atSchool(), waiting()]).toEqual([['Posso levra?'], []]);
  });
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
