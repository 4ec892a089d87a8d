import { ActivityAnswer } from './ActivityAnswer';

const ids = { activityId: 'a', exerciseId: 'e', memberId: 'm' };
const empty = {
  ...ids,
  questionId: null,
  recordedAt: null,
  choiceId: null,
  photoURIs: [],
  needsSync: false,
  textAnswer: null,
  attachments: [],
  isFinal: null,
};

it.each([
  [{}, {}],
  [
    { questionId: '', textAnswer: '', isFinal: false },
    { textAnswer: '', isFinal: false },
  ],
  [
    { questionId: 'q', needsSync: true, photoURIs: ['a.jpg'] },
    { questionId: 'q', needsSync: true, photoURIs: ['a.jpg'] },
  ],
  [{ recordedAt: '2024-03-04T10:00:00.000Z' }, { recordedAt: new Date('2024-03-04T10:00:00Z') }],
])('makes an answer of %j', (fields, expected) => {
  expect({ ...ActivityAnswer.load(Object.freeze({ ...ids, ...fields })) }).toEqual({ ...empty, ...expected });
});
