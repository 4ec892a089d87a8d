import { makeAnswer, makeExercise } from '@/model/activities/fixtures';
import type { ActivityAnswer, ActivityAnswerRecord } from '@/model/models/ActivityAnswer';
import { Chapter } from '@/model/models/Chapter';
import { ExerciseV2 } from '@/model/models/ExerciseV2';
import type { AnswerKind } from '@/model/records/activity';
import type { Attachment } from '@/model/records/attachment';
import type { QuestionType } from '@/model/records/exercise';
import type { Syllabus } from '@/model/records/syllabus';
import { meet, type RecordKind, traceSent, writeOver } from '@/model/writes/trace';
import { getExercises, getFirstAssociatedChapter } from './chapterExercises';
import { getAnswer, getQuestionIdsWithNoAnswers, hasValidQuestionId } from './getAnswer';
import { getAnswerKind } from './getAnswerKind';
import { getExerciseAnswersStatuses, getUnansweredExercises, isAnswered } from './isAnswered';
import { isExerciseNew } from './isExerciseNew';
import { answerRecordKind, isSameAsSent, traceSettled } from './isSameAsSent';
import {
  getAnswerCorrectness,
  getChoiceLetter,
  getChoiceNameById,
  getCorrectChoiceId,
  getExerciseKind,
  getQuestionNumber,
} from './questions';

const at = (time: string) => new Date(`2024-03-04T${time}:00`);

test.each<[QuestionType, QuestionType[]]>([
  ['MultipleChoice', ['MultipleChoice', 'MultipleChoice']],
  ['Essay', ['MultipleChoice', 'Essay']],
  ['Essay', ['Drawing', 'MultipleChoice']],
  ['Drawing', ['Drawing']],
  ['MultipleChoice', []],
])('an exercise is of kind %s with the questions %j', (kind, types) => {
  expect(getExerciseKind(makeExercise('one', ...types))).toBe(kind);
});

describe('choices', () => {
  const choice = makeExercise('one', 'MultipleChoice', 'MultipleChoice');
  const withChoices = (choices: object[]) =>
    ExerciseV2.load({ questions: [{ questionId: 'one', type: 'MultipleChoice', choices }] });

  it('are right only when the correct one is known', () => {
    expect(getCorrectChoiceId(choice)).toBe('b');
    expect(getAnswerCorrectness(choice, 'b')).toBe('correctChoice');
    expect(getAnswerCorrectness(choice, null)).toBe('wrongChoice');
    expect(getAnswerCorrectness(withChoices([{ id: 'a' }]), null)).toBeNull();
    expect(getAnswerCorrectness(makeExercise('one', 'Essay'), null)).toBe('essay');
  });

  it('have letters without an "O"', () => {
    const many = withChoices(Array.from({ length: 16 }, (_, index) => ({ id: `choice ${index}` })));
    expect(getChoiceNameById(many)).toMatchObject({ 'choice 0': 'A', 'choice 13': 'N', 'choice 14': 'P' });
    expect(getChoiceLetter(14)).toBe('O');
    expect(getChoiceNameById(makeExercise('one', 'Essay'))).toBeNull();
  });
});

test('question numbers', () => {
  expect([getQuestionNumber(0, 1, true), getQuestionNumber(0, 1, false), getQuestionNumber(11, 0, false)]).toEqual([
    '01.b)',
    '01',
    '12',
  ]);
});

describe('the answer of a question', () => {
  const early = makeAnswer('one', { questionId: 'one-1', recordedAt: at('10:00') });
  const late = makeAnswer('one', { questionId: 'one-1', recordedAt: at('10:05') });
  const whole = makeAnswer('one', { recordedAt: at('10:10') });
  const unsent = makeAnswer('one', { questionId: 'one-1' });

  it.each([
    ['the latest one', [late, early], late],
    ['one to the whole exercise when it is later', [whole, late], whole],
    ['one that is not recorded yet', [unsent, whole], unsent],
    ['none of another question', [makeAnswer('one', { questionId: 'one-2' })], null],
  ])('is %s', (_, answers, expected) => {
    expect(getAnswer({ one: answers }, 'one', 'one-1')).toBe(expected);
  });

  it('is missing without any record', () => {
    const exercises = [makeExercise('one', 'Essay', 'Essay'), makeExercise('two', 'Essay')];
    expect(getAnswer(undefined, 'one', 'one-1')).toBeNull();
    expect(getQuestionIdsWithNoAnswers({ one: [unsent] }, exercises)).toEqual(['one-2', 'two-1']);
  });
});

test.each<[boolean, Partial<ActivityAnswerRecord>]>([
  [false, {}],
  [false, { textAnswer: ' \u200e \u200f' }],
  [true, { textAnswer: '0' }],
  [true, { choiceId: 'a' }],
  [true, { photoURIs: ['a.jpg'] }],
  [true, { attachments: [{ type: 'image', image: 'a.jpg' }] }],
])('it is %s that an answer was given with %j', (given, fields) => {
  expect(isAnswered(makeAnswer('one', fields))).toBe(given);
});

test('an exercise is answered when all its questions are and its photos are still there', () => {
  const exercises = [makeExercise('one', 'Essay', 'Essay'), makeExercise('two', 'Essay'), makeExercise('three')];
  const answers = {
    one: [makeAnswer('one', { questionId: 'one-1', textAnswer: 'Sim' })],
    two: [makeAnswer('two', { textAnswer: 'Sim' })],
  };
  expect(getExerciseAnswersStatuses(answers, exercises)).toEqual({
    one: 'not-answered',
    two: 'answered',
    three: 'answered',
  });
  expect(getUnansweredExercises(answers, exercises, ['two']).map(({ id }) => id)).toEqual(['one', 'two']);
});

test('a drawing is never missing where nobody can draw, what stands beside it is', () => {
  const exercises = [makeExercise('drawing', 'Drawing'), makeExercise('mixed', 'Drawing', 'Essay')];
  expect(getUnansweredExercises({}, exercises).map(({ id }) => id)).toEqual(['mixed']);
});

describe('the form of an answer', () => {
  const attachments: Attachment[] = [{ type: 'googleDriveFile', fileId: '1', fileName: 'a' }];

  it.each<[AnswerKind, QuestionType, Partial<ActivityAnswerRecord>, AnswerKind | null]>([
    ['choice', 'MultipleChoice', {}, null],
    ['drawing', 'Drawing', {}, null],
    ['text', 'Essay', {}, null],
    ['photo', 'Essay', {}, 'photo'],
    ['text', 'Essay', {}, 'newer' as AnswerKind],
    ['text', 'Essay', { textAnswer: 'a', photoURIs: ['a.jpg'] }, 'photo'],
    ['google_drive_file', 'Essay', { attachments, photoURIs: ['a.jpg'] }, null],
  ])('is %s for %s with %j', (kind, type, fields, defaultKind) => {
    expect(getAnswerKind(makeAnswer('one', fields), defaultKind, makeExercise('one', type), 'one-1')).toBe(kind);
  });

  it('is not known without an exercise or a question', () => {
    expect(getAnswerKind(null, 'text', null, 'one-1')).toBeNull();
    expect(getAnswerKind(null, 'text', makeExercise('one', 'Essay'), null)).toBeNull();
    expect(getAnswerKind(null, 'photo', makeExercise('one', 'Drawing'), 'one-1', true)).toBe('photo');
  });
});

test('an answer is the one that was sent while all that was sent is still equal', () => {
  const uploaded = { 'file://a.jpg': 'https://school/a.jpg' };
  const stored = makeAnswer('one', { textAnswer: 'Sim', photoURIs: ['file://a.jpg'], needsSync: true });
  const sent = makeAnswer('one', { textAnswer: 'Sim', photoURIs: ['https://school/a.jpg'] });
  const change = (fields: object) => makeAnswer('one', { ...stored, ...fields });

  expect(isSameAsSent(stored, sent, uploaded)).toBe(true);
  expect(isSameAsSent(change({ isFinal: false }), sent, uploaded)).toBe(true);
  for (const fields of [
    { textAnswer: 'Sim!' },
    { choiceId: 'a' },
    { isFinal: true },
    { photoURIs: ['file://b.jpg'] },
    { photoURIs: ['file://a.jpg', 'file://a.jpg'] },
    { attachments: [{ type: 'image', image: 'a' }] },
  ]) {
    expect({ fields, isSame: isSameAsSent(change(fields), sent, uploaded) }).toEqual({ fields, isSame: false });
  }
});

/** A text and its photos. */
type Written = [text: string, ...photos: string[]];
const [photo, uploadedPhoto, newPhoto] = ['file://a.jpg', 'https://school/a.jpg', 'file://b.jpg'];

test.each<[when: string, tablet: Written, phone: Written, joined: Written]>([
  ['had seen', ['Não', uploadedPhoto], ['Sim', photo, newPhoto], ['Não', uploadedPhoto, newPhoto]],
  ['had seen', ['Não', uploadedPhoto], ['Sim'], ['Não']],
  ['had seen', ['Sim'], ['Sim, claro', photo], ['Sim, claro']],
  ['may not have seen', ['Não'], ['Sim', photo, newPhoto], ['Não\n\nSim', photo, newPhoto]],
])('a tablet that %s the photo and the "Sim" of a phone writes %j, the phone %j: %j', (when, tablet, phone, joined) => {
  const kind: RecordKind<ActivityAnswer> = answerRecordKind;
  const write = ([textAnswer, ...photoURIs]: Written) => makeAnswer('one', { textAnswer, photoURIs });
  const first = write(['Sim', photo]);
  const uploaded = { [photo]: uploadedPhoto };
  const trace = when === 'had seen' ? traceSettled(first, uploaded) : traceSent(first, '', uploaded);
  const held = writeOver(makeAnswer('one', { ...first, trace }), write(phone), kind);
  const { textAnswer, photoURIs = [] } = (held && meet(held, write(tablet), kind)) ?? {};
  expect([textAnswer, ...photoURIs]).toEqual(joined);
});

test('question ids have five parts', () => {
  const valid = [null, '0-0-0-0-0', 'a_1-b-c-d-e', 'abc', 'a-b-c-d', 'a-b-c-d-e-f'].map((questionId) =>
    hasValidQuestionId({ questionId }),
  );
  expect(valid).toEqual([true, true, true, false, false, false]);
});

test('an exercise is new for 90 days', () => {
  const hour = 3_600_000;
  jest.useFakeTimers({ now: at('12:00') });
  const created = (hoursAgo: number) => ({ createdAt: new Date(Date.now() - hoursAgo * hour).toISOString() });

  expect([created(90 * 24), created(90 * 24 + 1), created(-1), { createdAt: 'ontem' }].map(isExerciseNew)).toEqual([
    true,
    false,
    true,
    false,
  ]);
  jest.useRealTimers();
});

describe('exercises of chapters', () => {
  const syllabus = {
    collectionId: '2024',
    periods: [{ chapterPlans: [{ chapterId: 'planned', expectedCheckOutDateByStudentGroupId: {} }] }],
  } as Partial<Syllabus> as Syllabus;
  const associations = [
    { chapterId: 'other', collectionId: '2024' },
    { chapterId: 'planned', collectionId: '2023' },
    { chapterId: 'planned', collectionId: '2024' },
  ];
  const exercise = (fields: object) => ExerciseV2.load({ exerciseId: 'one', ...fields });

  it.each([
    ['planned', { chapterAssociations: associations }],
    [undefined, { chapterAssociations: associations.slice(0, 2) }],
    ['other', { chapterAssociations: associations, isAuthorial: true }],
    ['planned', { chapterAssociations: associations, isAuthorial: true, chapterId: 'x' }],
    [undefined, { isAuthorial: true }],
  ])('belong to %s with %j', (chapterId, fields) => {
    expect(getFirstAssociatedChapter(exercise(fields), syllabus)).toBe(chapterId);
  });

  it('come in the order that was asked for', () => {
    const chapter = Chapter.load({
      ...({} as ConstructorParameters<typeof Chapter>[0]),
      proposedExercises: [makeExercise('one'), makeExercise('two')],
    });
    expect(getExercises(chapter, ['two', 'gone', 'one']).map(({ id }) => id)).toEqual(['two', 'one']);
  });
});
