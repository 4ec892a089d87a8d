import { RequestError } from '@/common/RequestError';
import type { AnswerFields, ChapterAnswer } from '@/model/records/answer';
import type { AppAction } from '../actionTable';
import { chapterAnswers } from './chapterAnswers';

const toCreate = { needsCreate: true, needsDelete: false };
const toDelete = { needsCreate: false, needsDelete: true };
const settled = { needsCreate: false, needsDelete: false };

const place = { activityId: 'chapter', exerciseId: 'one', memberId: 'ana' };
const uploadedURIs = {};

let state: ChapterAnswer[];
beforeEach(() => {
  state = [];
});

const dispatch = (action: AppAction) => {
  state = chapterAnswers(state, action);
};

/** The record of a question; null stands for the whole exercise. */
function recordOf(questionId: string | null) {
  const record = state.find((answer) => answer.questionId === questionId);
  if (!record) throw new Error(`no answer to ${questionId}`);
  return record;
}

const give = (questionId: string | null, textAnswer: string, fields = {}) =>
  dispatch({ type: 'NEW_CHAPTER_ANSWER', answer: { ...place, questionId, textAnswer, ...fields } });
const clear = (questionId: string | null) =>
  dispatch({ type: 'CLEAN_CHAPTER_ANSWER', answer: { ...place, questionId } });
const finish = (questionId: string | null) =>
  dispatch({ type: 'MARK_CHAPTER_ANSWER_AS_FINAL', answer: { ...place, questionId } });
const saved = (answer: ChapterAnswer) =>
  dispatch({ type: 'MARK_CHAPTER_ANSWER_SAVED_ON_REMOTE', answer, uploadedURIs });
const deleted = (answer: ChapterAnswer) => dispatch({ type: 'ON_CHAPTER_ANSWER_DELETED_ON_REMOTE', answer });

/** Marks a record as sent, and gives it as it was before that. */
function send(questionId: string | null) {
  const answer = recordOf(questionId);
  dispatch({ type: 'MARK_CHAPTER_ANSWER_REQUEST_TIMESTAMP', answer, uploadedURIs });
  return answer;
}

const makeLoaded = (questionId: string | null, textAnswer: string): AnswerFields => ({
  ...place,
  questionId,
  textAnswer,
  photoURIs: [],
  attachments: [],
  recordedAt: new Date(0),
});
const load = (loaded: AnswerFields[], heldAtRequest = state, quietExerciseIds: string[] = []) =>
  dispatch({
    type: 'CHAPTER_ANSWERS_LOADED',
    chapterId: 'chapter',
    chapterAnswers: loaded,
    heldAtRequest,
    quietExerciseIds,
    uploadedURIs,
  });

const show = () => state.map(({ questionId, textAnswer, syncStatus }) => [questionId, textAnswer, syncStatus]);

it('sends an answer until it arrived as it is', () => {
  give('q', 'Si');
  const first = send('q');
  expect(recordOf('q').requestTime).toBeInstanceOf(Date);
  give('q', 'Sim');
  saved(first);
  expect(recordOf('q')).toMatchObject({ textAnswer: 'Sim', syncStatus: toCreate });

  const second = send('q');
  finish('q');
  saved(second);
  expect(recordOf('q')).toMatchObject({ isFinal: true, syncStatus: toCreate });

  saved(send('q'));
  expect(recordOf('q')).toMatchObject({ syncStatus: settled, recordedAt: expect.any(Date) });
  expect(recordOf('q')).not.toHaveProperty('requestTime');
});

it('keeps a failed answer and no more of the error than a file may hold', () => {
  give('q', 'Sim');
  const error = new RequestError('refused', 503, { url: 'https://school', method: 'POST', body: 'Sim' });
  dispatch({ type: 'MARK_CHAPTER_ANSWER_REQUEST_FAILED', answer: send('q'), error });
  expect(recordOf('q')).toMatchObject({ textAnswer: 'Sim', syncStatus: toCreate });
  expect(recordOf('q')).not.toHaveProperty('requestTime');
  expect(recordOf('q').lastError).toEqual({ name: 'RequestError', message: 'refused', status: 503 });
});

describe('a deletion, which takes the answers to every question of the exercise,', () => {
  beforeEach(() => {
    load([makeLoaded('q', 'Um'), makeLoaded('r', 'Dois'), { ...makeLoaded('s', 'Três'), exerciseId: 'two' }]);
    clear('q');
  });

  it('has the others sent again', () => {
    deleted(send('q'));
    expect(show()).toEqual([
      ['r', 'Dois', toCreate],
      ['s', 'Três', settled],
    ]);
  });

  it('has them sent again also when its reply is lost', () => {
    send('q');
    load([]);
    expect(show()).toEqual([
      ['q', 'Um', toDelete],
      ['r', 'Dois', toCreate],
    ]);
  });

  it('spares an answer given meanwhile', () => {
    const sent = send('q');
    give('q', 'De novo');
    deleted(sent);
    expect(recordOf('q')).toMatchObject({ textAnswer: 'De novo', syncStatus: toCreate });
  });
});

it('deletes what arrives after it was cleared', () => {
  give('q', 'Sim');
  const sent = send('q');
  clear('q');
  saved(sent);
  expect(recordOf('q').syncStatus).toEqual(toDelete);

  deleted(send('q'));
  expect(state).toEqual([]);
  saved(sent);
  expect(recordOf('q').syncStatus).toEqual(toDelete);
});

it('clears every question of an exercise at once', () => {
  give('q', 'Um');
  give('r', 'Dois');
  give(null, 'Tudo', { exerciseId: 'two' });
  clear(null);
  expect(state.map(({ syncStatus }) => syncStatus)).toEqual([toDelete, toDelete, toCreate]);
});

describe('finishing', () => {
  it('an exercise without an answer leaves a blank one', () => {
    finish(null);
    expect(state).toMatchObject([{ isFinal: true, textAnswer: null, photoURIs: [], syncStatus: toCreate }]);
  });

  it('an exercise finishes the answers to all its questions, each once', () => {
    for (const questionId of ['q', 'r']) give(questionId, 'Sim');
    finish(null);
    expect(state.map(({ isFinal }) => isFinal)).toEqual([true, true]);
    for (const questionId of ['q', 'r']) saved(send(questionId));
    finish(null);
    expect(state.map(({ syncStatus }) => syncStatus)).toEqual([settled, settled]);
  });

  it('an exercise goes past what is being deleted', () => {
    give('q', 'Um');
    give('r', 'Dois');
    clear('q');
    finish(null);
    expect(show()).toEqual([
      ['q', 'Um', toDelete],
      ['r', 'Dois', toCreate],
    ]);
    expect(recordOf('r').isFinal).toBe(true);
  });

  it('a cleared question brings nothing back', () => {
    give('q', 'Um');
    clear('q');
    finish('q');
    expect(state).toMatchObject([{ questionId: 'q', textAnswer: null, isFinal: true, syncStatus: toCreate }]);
  });
});

describe('a load', () => {
  it('replaces what is settled and keeps what waits', () => {
    load([makeLoaded('q', 'Um'), makeLoaded('r', 'Dois'), makeLoaded('t', 'Três')]);
    give('r', 'Dois!');
    clear('t');
    give(null, 'Outro', { activityId: 'other' });
    load([makeLoaded('q', 'Um de outro aparelho'), makeLoaded('r', 'Dois'), makeLoaded('t', 'Três')]);
    expect(show()).toEqual([
      [null, 'Outro', toCreate],
      ['q', 'Um de outro aparelho', settled],
      ['r', 'Dois!', toCreate],
      ['t', 'Três', toDelete],
    ]);
  });

  it('that left before a change arrived does not undo it', () => {
    load([makeLoaded('q', 'Um'), makeLoaded('r', 'Dois')]);
    const heldAtRequest = state;
    give('s', 'Novo', { exerciseId: 'two' });
    saved(send('s'));
    clear('q');
    deleted(send('q'));
    saved(send('r'));
    load([makeLoaded('q', 'Um'), makeLoaded('r', 'Dois')], heldAtRequest);
    expect(show().sort()).toEqual([
      ['r', 'Dois', settled],
      ['s', 'Novo', settled],
    ]);
  });

  it('puts what was written without a line below an answer that this device had never seen', () => {
    give('q', 'Novo');
    send('q');
    load([makeLoaded('q', 'Antigo')]);
    expect(show()).toEqual([['q', 'Antigo\n\nNovo', toCreate]]);
    dispatch({ type: 'CHAPTER_ANSWER_ACCEPTED', answer: send('q') });
    load([{ ...makeLoaded('q', 'De outro aparelho, depois'), recordedAt: new Date(Date.now() + 1000) }]);
    expect(show()).toEqual([['q', 'De outro aparelho, depois', settled]]);
  });

  it('without news leaves the state as it is, whatever chapter was answered since', () => {
    load([makeLoaded('q', 'Um')]);
    give('r', 'Dois', { activityId: 'another chapter' });
    const before = state;
    load([makeLoaded('q', 'Um')]);
    expect(state).toBe(before);
  });
});
