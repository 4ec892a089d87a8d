import { ChapterHighlight, type ChapterHighlightRecord } from '@/model/models/ChapterHighlight';
import { makeInterval } from '@/model/syllabi/fixtures';
import type { AppAction } from '../actionTable';
import { fetchOf, makeUser, play } from '../fixtures';
import type { RootState } from '../rootReducer';

const syllabusInterval = makeInterval();
const highlightId = 'h';
const create: AppAction = {
  type: 'CREATE_CHAPTER_HIGHLIGHT',
  highlightId,
  syllabusId: 's1',
  syllabusInterval,
  chapterId: 'chapter',
  color: 'yellow',
  content: '<p>Frações</p>',
  highlightedPart: 'Fra',
  initialIndex: 0,
  finalIndex: 3,
  shared: false,
};
const comment = (text: string): AppAction => ({
  type: 'UPDATE_HIGHLIGHT',
  highlightId,
  color: 'green',
  comment: text,
  hashtags: [],
  shared: false,
});
const remove: AppAction = { type: 'DELETE_CHAPTER_HIGHLIGHT', highlightId };

const getData = (state: RootState) => state.chapterHighlightsResourceBySyllabusInterval['2024']?.data ?? {};
const getHeld = (state: RootState) => {
  const held = getData(state)[highlightId];
  if (!held) throw new Error('no highlight');
  return held;
};
const getMarks = ({ syncStatus }: ChapterHighlight) =>
  Object.entries(syncStatus).flatMap(([mark, isSet]) => (isSet ? [mark] : []));

describe('the service confirms', () => {
  const createdThen = (state: RootState): AppAction => ({
    type: 'CREATE_CHAPTER_HIGHLIGHT_REMOTE',
    highlightId,
    originalHighlight: getHeld(state),
  });
  const updatedThen = (state: RootState): AppAction => ({
    type: 'UPDATE_HIGHLIGHT_REMOTE',
    highlightId,
    originalHighlight: getHeld(state),
  });
  const made = play([create]);
  const known = play([createdThen(made)], made);
  const changed = play([comment('Importante')], known);

  test.each<[string, RootState, AppAction[], string[]]>([
    ['a creation', made, [createdThen(made)], []],
    ['a creation, after a change', made, [comment('Importante'), createdThen(made)], ['needsComment']],
    ['a creation, after a deletion', made, [remove, createdThen(made)], ['needsDelete']],
    ['a change', changed, [updatedThen(changed)], []],
    ['a change, after another one', changed, [comment('Muito importante'), updatedThen(changed)], ['needsComment']],
  ])('%s', (_, before, actions, marks) => {
    const after = play(actions, before);
    expect(getMarks(getHeld(after))).toEqual(marks);
    expect(after.chapterHighlightsResourceBySyllabus.s1?.data?.[highlightId]).toEqual(getHeld(after));
  });

  test('a deletion', () => {
    const state = play([remove, { type: 'DELETE_CHAPTER_HIGHLIGHT_REMOTE', highlightId }], known);
    expect(getData(state)).toEqual({});
  });
});

describe('a fetch', () => {
  const fetch = fetchOf('chapterHighlightsResource', { syllabusInterval }, makeUser());
  const fromService = (fields: Partial<ChapterHighlightRecord> = {}) =>
    new ChapterHighlight({
      id: highlightId,
      chapterId: 'chapter',
      content: '<p>Frações</p>',
      authorId: 'ana',
      ...fields,
    });
  const signedIn = play([{ type: 'LOGIN_SUCCESS', data: makeUser() }]);
  const shown = play(fetch.done({ h: fromService() }), signedIn);

  test.each<[string, RootState, Record<string, ChapterHighlight>, Record<string, string | null>]>([
    [
      'leaves a note that waits below one that its writer had not seen',
      play([comment('Meu')], shown),
      { h: fromService({ comment: 'Velho' }) },
      { h: 'Velho\n\nMeu' },
    ],
    ['makes the mark of an unsent note again where it is gone', play([comment('Meu')], shown), {}, { h: 'Meu' }],
    ['leaves a deletion, which a late request may undo', play([remove], shown), {}, { h: null }],
    [
      'gives up the deletion of a note that another device has written since',
      play([{ ...remove, at: 1000 }], shown),
      { h: fromService({ comment: 'Do tablet', updatedAt: new Date(2000) }) },
      { h: 'Do tablet' },
    ],
    ['leaves what was never created', play([create], signedIn), {}, { h: null }],
    [
      "takes the service's word on what another member made",
      play([comment('Meu')], play(fetch.done({ h: fromService({ authorId: 'bia' }) }), signedIn)),
      { h: fromService({ authorId: 'bia', comment: 'Da Bia' }) },
      { h: 'Da Bia' },
    ],
  ])('%s', (_, before, received, comments) => {
    const data = getData(play(fetch.done(received), before));
    expect(Object.fromEntries(Object.values(data).map((highlight) => [highlight.id, highlight.comment]))).toEqual(
      comments,
    );
  });

  test('shows what waits also in another year, and adds nothing to it', () => {
    const past = fetchOf(
      'chapterHighlightsResource',
      { syllabusInterval: makeInterval({ displayName: '2023' }) },
      makeUser(),
    );
    const before = play([comment('Meu'), { ...create, highlightId: 'novo' }], shown);
    const { data } =
      play(past.done({ h: fromService({ comment: 'Velho' }) }), before).chapterHighlightsResourceBySyllabusInterval[
        '2023'
      ] ?? {};
    expect(Object.values(data ?? {}).map((highlight) => highlight.comment)).toEqual(['Velho\n\nMeu']);
  });

  test('leaves a coordinator the mark that was made while it ran', () => {
    const { request, success } = fetchOf(
      'chapterHighlightsResourceBySyllabus',
      { syllabusId: 's1', syllabusInterval },
      makeUser(),
    );
    const other = fromService({ id: 'o', authorId: 'bia' });
    const after = play([request, create, success({ o: other })], signedIn);
    expect(Object.keys(after.chapterHighlightsResourceBySyllabus.s1?.data ?? {})).toEqual(['o', highlightId]);
  });

  test('shows what is held while it runs and when it fails, and keeps what it repeats', () => {
    const running = play([fetch.request], shown);
    expect(running.chapterHighlightsResourceBySyllabusInterval['2024']?.status).toBe('refreshing');
    for (const end of [fetch.error, fetch.success({ h: fromService() })]) {
      expect(getData(play([end], running))).toBe(getData(shown));
    }
  });
});

test('a change reaches every interval that has the highlight, and leaves the others alone', () => {
  const past = makeInterval({ displayName: '2023' });
  const before = play([
    create,
    { ...create, syllabusInterval: past },
    { ...create, highlightId: 'x', syllabusInterval: makeInterval({ displayName: '2022' }) },
  ]);
  const after = play([remove], before).chapterHighlightsResourceBySyllabusInterval;
  expect(['2024', '2023'].map((name) => after[name]?.data?.h?.syncStatus.needsDelete)).toEqual([true, true]);
  expect(after['2022']).toBe(before.chapterHighlightsResourceBySyllabusInterval['2022']);
});
