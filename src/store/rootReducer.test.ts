import { makeActivity } from '@/model/activities/fixtures';
import { makeInterval } from '@/model/syllabi/fixtures';
import type { AppAction } from './actionTable';
import { fetchOf, makeUser, play } from './fixtures';
import { type RootState, rootReducer, type SliceName, sliceNames } from './rootReducer';

const syllabusInterval = makeInterval();
const ana = makeUser();
const initial = play([]);

const answer = { activityId: 'activity', exerciseId: 'one', questionId: 'q', memberId: 'ana', textAnswer: '4' };
const highlight = {
  chapterId: 'chapter',
  color: 'yellow',
  content: '<p>Frações</p>',
  highlightedPart: null,
  initialIndex: null,
  finalIndex: null,
  shared: false,
  syllabusId: 's1',
  syllabusInterval,
};

/** Ana's state in the middle of a day. */
const used = play([
  { type: 'SAVE_ACTIVE_SESSION_ID' },
  { type: 'LOGIN_SUCCESS', data: ana },
  { type: 'FEATURES_RECEIVED', featuresByMembershipId: { ana: [{ name: 'correction-tab' }] } },
  { type: 'FETCH_TAGS_SUCCESS', data: [{ id: 'unit', name: 'Centro', kindId: 'units' }] },
  { type: 'UPDATE_NAME', name: 'Ana' },
  { type: 'PARTIAL_SIGNUP_SUCCEEDED', membershipId: 'bento', openSignup: { fullName: 'Bento' } },
  { type: 'MARK_ONBOARDING_AS_VIEWED', onboardingId: 'duplicate-activity' },
  { type: 'NEW_ANSWER_FOR_ACTIVITY', answer, isCleared: false },
  { type: 'NEW_CHAPTER_ANSWER', answer: { ...answer, activityId: 'chapter' } },
  { type: 'CREATE_CHAPTER_HIGHLIGHT', highlightId: 'waiting', ...highlight },
  { type: 'WRITE_CHANGED', place: 'activity', write: { lost: 'request' } },
  { type: 'CHANGE_FONT_SCALE', newScale: 2 },
  { type: 'GOOGLE_AUTH_SUCCESS', refreshToken: 'secret' },
  ...fetchOf('studentActivitiesResource', { syllabusInterval }).done([makeActivity()]),
  ...fetchOf('subjectsResource', {}).done({}),
]);

test('an action that concerns no slice gives back the same object for every slice', () => {
  const changed = (state: RootState) => {
    const next = rootReducer(state, { type: 'LOGIN_PROVIX' });
    return sliceNames.filter((name) => next[name] !== state[name]);
  };
  expect([changed(initial), changed(used)]).toEqual([[], []]);
  expect(rootReducer(used, { type: 'LOGIN_PROVIX' })).toBe(used);
});

describe('a clean-up resets all but', () => {
  const always: SliceName[] = ['activeSessionId', 'localActivityAnswers', 'openSignups'];
  const unsent: SliceName[] = ['chapterAnswers', 'chapterHighlightsResourceBySyllabusInterval', 'writes'];
  const cases: [AppAction, SliceName[]][] = [
    [
      { type: 'SWITCH_MEMBERSHIP_SUCCESS', data: ana },
      [...unsent, 'authentication', 'features', 'onboardingStatusResource', 'user'],
    ],
    [{ type: 'APP_STATE_CLEANUP_REQUESTED_BY_SIGNUP' }, [...unsent, 'authentication', 'user']],
    [
      { type: 'APP_STATE_CLEANUP_REQUESTED_BY_PROFILE_EDIT' },
      [...unsent, 'authentication', 'onboardingStatusResource', 'user'],
    ],
  ];
  test.each(cases.map(([action, kept]) => [action.type, action, kept] as const))('%s', (_, action, kept) => {
    const after = rootReducer(used, action);
    const outlived = sliceNames.filter((name) => JSON.stringify(after[name]) !== JSON.stringify(initial[name]));
    expect(outlived.sort()).toEqual([...always, ...kept].sort());
    for (const name of outlived) expect(after[name]).toEqual(used[name]);
  });
});

describe('what a person has not sent', () => {
  const bia = makeUser({ membershipId: 'bia', name: 'Bia' });
  const draft = { ...makeActivity({ id: 'draft' }), status: 'NEEDS_SYNC' as const };
  const feedbackCore = { homeworkId: 'activity', exerciseId: 'one', questionId: 'q', studentId: 'caio', grade: '10%' };
  const busy = play(
    [
      { type: 'ACTIVITY_SAVED', homework: draft, params: { syllabusInterval } },
      { type: 'NEW_HOMEWORK_FEEDBACK', feedbackCore },
      { type: 'WRITE_CHANGED', place: 'other', write: { underWay: 'cut off' } },
    ],
    used,
  );
  const read = (state: RootState) => ({
    answers: state.chapterAnswers.map(({ textAnswer }) => textAnswer),
    highlights: Object.keys(state.chapterHighlightsResourceBySyllabusInterval['2024']?.data ?? {}),
    drafts: Object.keys(state.homeworks),
    grades: state.homeworkFeedbacks.activity?.map(({ grade }) => grade),
    writes: state.writes,
  });
  const nothing = { answers: [], highlights: [], drafts: [], grades: undefined, writes: {} };

  test.each<[string, AppAction[]]>([
    ['a sign-out', [{ type: 'LOGOUT_SUCCESS' }, { type: 'LOGIN_SUCCESS', data: bia }]],
    ['a change of membership', [{ type: 'SWITCH_MEMBERSHIP_SUCCESS', data: bia }]],
    ['an activated code', [{ type: 'SIGNUP_SUCCEEDED', data: bia }, { type: 'APP_STATE_CLEANUP_REQUESTED_BY_SIGNUP' }]],
    ['another login', [{ type: 'LOGIN_SUCCESS', data: bia }]],
  ])('outlives %s, and shows for nobody else', (_, actions) => {
    const away = play(actions, busy);
    expect(read(away)).toEqual(nothing);
    expect(Object.keys(away.setAside)).toEqual(['ana']);
    const back = play([{ type: 'LOGOUT_SUCCESS' }, { type: 'LOGIN_SUCCESS', data: ana }], away);
    expect(read(back)).toEqual({
      ...read(busy),
      writes: { activity: { lost: 'request' }, other: { lost: 'cut off' } },
    });
    expect(back.setAside).toEqual({});
  });
});

describe('what the school has already', () => {
  const sent = used.chapterAnswers[0];
  if (!sent) throw new Error('no answer');
  const finished = play([{ type: 'MARK_CHAPTER_ANSWER_SAVED_ON_REMOTE', answer: sent, uploadedURIs: {} }], used);

  test('stays among the answers when a class is joined, and is fetched again among the highlights', () => {
    const before = play([...fetchOf('chapterHighlightsResource', { syllabusInterval }, ana).done({})], finished);
    const after = rootReducer(before, { type: 'APP_STATE_CLEANUP_REQUESTED_BY_PROFILE_EDIT' });
    expect(after.chapterAnswers).toEqual(finished.chapterAnswers);
    const highlights = after.chapterHighlightsResourceBySyllabusInterval['2024'];
    expect(Object.keys(highlights?.data ?? {})).toEqual(['waiting']);
    expect(highlights?.lastUpdated).toBe('1970-01-01T00:00:00.000Z');
  });

  test.each([
    ['waits for whoever returns to a phone of the family', 4, 1],
    ['is forgotten on a tablet that goes through a class', 5, 0],
  ])('%s', (_, others, answers) => {
    const visits = Array.from({ length: others }, (_, at): AppAction[] => [
      { type: 'LOGIN_SUCCESS', data: makeUser({ membershipId: `other ${at}` }) },
      { type: 'NEW_CHAPTER_ANSWER', answer: { ...answer, activityId: 'chapter', memberId: `other ${at}` } },
      { type: 'LOGOUT_SUCCESS' },
    ]);
    const back = play([{ type: 'LOGOUT_SUCCESS' }, ...visits.flat(), { type: 'LOGIN_SUCCESS', data: ana }], finished);
    expect(back.chapterAnswers).toEqual(finished.chapterAnswers.slice(0, answers));
    // Work that only the device has is kept, however many people have signed in since.
    expect(Object.keys(back.chapterHighlightsResourceBySyllabusInterval['2024']?.data ?? {})).toEqual(['waiting']);
  });
});

test('the next person to sign in finds nothing of the one before', () => {
  const next = rootReducer(used, { type: 'LOGIN_SUCCESS', data: makeUser({ membershipId: 'bia', name: 'Bia' }) });
  const fresh = rootReducer(rootReducer(used, { type: 'LOGOUT_SUCCESS' }), {
    type: 'LOGIN_SUCCESS',
    data: makeUser({ membershipId: 'bia', name: 'Bia' }),
  });
  expect(next).toEqual(fresh);
  // A second login of the same person changes nothing.
  expect(rootReducer(used, { type: 'LOGIN_SUCCESS', data: makeUser() })).toBe(used);
});

describe('what was fetched for someone else', () => {
  const bia = makeUser({ membershipId: 'bia' });
  const onboarding = fetchOf('onboardingStatusResource', { onboardingId: 'other' }, ana);

  test('changes no slice, neither its own nor those that listen', () => {
    const signedIn = play([{ type: 'LOGIN_SUCCESS', data: bia }]);
    const activities = fetchOf('studentActivitiesResource', { syllabusInterval }, ana);
    const highlights = fetchOf('chapterHighlightsResource', { syllabusInterval }, ana);
    const late = [...activities.done([makeActivity()]), ...highlights.done({}), onboarding.success(true)];
    expect(play(late, signedIn)).toBe(signedIn);
    expect(play(late, initial)).toBe(initial);
  });

  test('ends the fetch where its slice has outlived the change of member', () => {
    const switched = play([onboarding.request, { type: 'SWITCH_MEMBERSHIP_SUCCESS', data: bia }], used);
    expect(play([onboarding.error], switched).onboardingStatusResource.other?.status).toBe('transient_error');
  });
});
