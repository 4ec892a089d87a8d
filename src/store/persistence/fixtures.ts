import * as fs from 'node:fs';
import { flushPromises } from '@/common/promiseUtils';
import { makeActivity } from '@/model/activities/fixtures';
import { makeMember } from '@/model/students/fixtures';
import { makeInterval, makeStudentGroup, makeSyllabus } from '@/model/syllabi/fixtures';
import * as appState from '@/platform/appState';
import * as connectivity from '@/platform/connectivity';
import * as credentialStore from '@/platform/credentialStore';
import { folders } from '@/platform/files';
import * as keyValueStore from '@/platform/keyValueStore';
import type { Stop } from '@/platform/listeners';
import { parentOf } from '@/platform/paths';
import { device } from '@/platform/pretend';
import type { AppAction } from '../actionTable';
import type { AppState } from '../appReducer';
import { type AppStore, configureStore } from '../configureStore';
import { fetchOf } from '../fixtures';
import { getStoredUser } from './storedUser';

// For tests.

/** A student's and a teacher's work at once: each word gives every saved path another value. */
export function workOnEveryPath(word: 'old' | 'new'): AppAction[] {
  const isNew = word === 'new';
  const syllabusInterval = makeInterval({ schoolYearId: word });
  const params = { syllabusInterval };
  const tag = { id: 'unit', name: word, kindId: 'units' };
  const kind = { id: 'units', name: word };
  const subject = { id: 'math', name: word, color: '#fff' };
  const member = makeMember('rui', { name: word, roles: ['teacher'], token: 'code-of-rui' });
  const syllabus = makeSyllabus({ id: word, title: word, teachers: [member] });
  const homework = { ...makeActivity({ title: word, endDate: new Date(2024, 5, 1) }), status: 'NEEDS_SYNC' as const };
  const answer = { activityId: 'activity', exerciseId: 'one', questionId: null, memberId: 'ana', textAnswer: word };
  const handedIn = Object.assign([makeActivity({ id: word })], {
    embedded: { activity_status: { [word]: { activity_id: word, finished_at: '2024-03-04T10:00:00' } } },
  });
  const localURI = `file:///${word}.jpg`;
  const extraContent = {
    ...{ id: 'extra', title: word, organizationId: 'o', syllabusId: 's1', chapterId: 'c', isAnnouncement: false },
    ...{ attachments: [], teacherName: 'Rui', teachersMembershipId: 'rui', teachersPictureUri: null },
    ...{ createdAt: new Date(2024, 1, 1), updatedAt: new Date(2024, 1, 1) },
  };
  return [
    ...(isNew ? [{ type: 'SAVE_ACTIVE_SESSION_ID' } as const] : []),
    isNew ? { type: 'GOOGLE_AUTH_SUCCESS', refreshToken: word } : { type: 'GOOGLE_AUTH_FAIL' },
    { type: 'CHANGE_FONT_SCALE', newScale: isNew ? 2 : 1.5 },
    { type: 'FEATURES_RECEIVED', featuresByMembershipId: { ana: [{ name: word }] } },
    { type: 'MARK_ONBOARDING_AS_VIEWED', onboardingId: word },
    { type: 'SELECTED_SYLLABUS_CHANGED', syllabus },
    { type: 'SUBJECTS_RECEIVED', subjects: [subject] },
    { type: 'FETCH_TAGS_SUCCESS', data: [tag] },
    { type: 'FETCH_TAG_KINDS_SUCCESS', data: [kind] },
    { type: 'FETCH_TAG_COMBINATIONS_SUCCESS', data: [[word]] },
    ...fetchOf('studentActivitiesResource', params).done(handedIn),
    ...fetchOf('activitiesResource', params).done({ activity: makeActivity({ title: word }) }),
    ...fetchOf('allExtraContentsResource', params).done([extraContent]),
    ...fetchOf('chapterExtraContents', { syllabusId: 's1', chapterId: 'c' }).done([extraContent]),
    ...fetchOf('chapterSummariesResource', params).done({ [word]: {} }),
    ...fetchOf('bnccSkillsResource', { chapterId: 'c', bnccSkillIds: [] }).done([{ id: '1', code: 'a', text: word }]),
    ...fetchOf('syllabusSuggestionsResource', {}).done([
      { id: '1', displayName: word, collectionId: 'k1', chapterDurationsBySchoolYearId: {} },
    ]),
    ...fetchOf('subjectsResource', {}).done({ math: subject }),
    ...fetchOf('syllabiResource', {}).done([syllabus]),
    ...fetchOf('syllabusIntervalsResource', {}).done([syllabusInterval]),
    ...fetchOf('students', {}).done([member]),
    ...fetchOf('allTeachersAndCoordinatorsResource', {}).done({ [member.membershipId]: member }),
    ...fetchOf('tagsResource', {}).done({ unit: tag }),
    ...fetchOf('tagKindsResource', {}).done({ units: kind }),
    ...fetchOf('joinedStudentGroupsResource', {}).done([makeStudentGroup({ name: word })]),
    ...fetchOf('organizationStudentGroupsResource', {}).done([makeStudentGroup({ name: word })]),
    ...fetchOf('ratingsResource', {}).done({ videoRating: {} }),
    {
      type: 'VIDEO_RATING_UPSERT_REQUESTED',
      newRatingObject: { type: 'videoRating', syllabusId: 's1', chapterId: 'c', videoId: 'v', rating: isNew },
    },
    { type: 'NEW_ANSWER_FOR_ACTIVITY', answer, isCleared: false },
    { type: 'ANSWER_WRITE_CHANGED', place: word, write: { startedAt: 1 } },
    { type: 'NEW_CHAPTER_ANSWER', answer: { ...answer, activityId: 'c' } },
    {
      type: 'CREATE_CHAPTER_HIGHLIGHT',
      highlightId: 'highlight',
      ...{
        chapterId: 'c',
        color: 'yellow',
        content: word,
        highlightedPart: null,
        initialIndex: null,
        finalIndex: null,
      },
      ...{ shared: false, syllabusId: 's1', syllabusInterval },
    },
    {
      type: 'NEW_HOMEWORK_FEEDBACK',
      feedbackCore: { homeworkId: 'activity', exerciseId: 'one', questionId: 'q', studentId: 'bia', comment: word },
    },
    { type: 'ACTIVITY_SAVED', homework, params },
    { type: 'PHOTO_SUBMISSION_SUCCEEDED', localURI, remoteURI: 'https://school/a.jpg' },
    { type: 'PHOTO_ROTATION_CHANGE', photoURI: localURI, degrees: 90 },
  ];
}

export const valueAt = (state: AppState, path: string): unknown =>
  path.split('.').reduce<unknown>((value, name) => (value as Record<string, unknown>)[name], state);

// What a dead process no longer hears.
const stops: Stop[] = [];
const heard =
  <Run>(listen: (run: Run) => Stop) =>
  (run: Run) => {
    const stop = listen(run);
    stops.push(stop);
    return stop;
  };
const { onChange } = appState;
const { watchOnline } = connectivity;
jest.spyOn(appState, 'onChange').mockImplementation(heard(onChange));
jest.spyOn(connectivity, 'watchOnline').mockImplementation(heard(watchOnline));

/** Ends the app's process. The clock must be the test's, or a timer of the dead one would still write. */
export async function killApp() {
  jest.clearAllTimers();
  for (const stop of stops.splice(0)) stop();
  await device.restart();
  device.state('active');
}

/** Puts the app into the background, which saves at once, and waits for it. */
export async function leaveApp() {
  device.state('background');
  await flushPromises();
  device.state('active');
}

/** A new process, up to where the stored user is signed in again. */
export async function startApp(): Promise<AppStore> {
  await killApp();
  const store = await configureStore();
  const user = await getStoredUser();
  if (user) store.dispatch({ type: 'LOGIN_SUCCESS', data: user });
  return store;
}

const root = parentOf(folders.documents);
const credentials = ['user', 'googleAuth.refreshToken'];

/** Every file on the device, by its path. */
export const readFiles = () =>
  new Map(
    fs
      .readdirSync(root, { recursive: true, withFileTypes: true })
      .filter((entry) => entry.isFile())
      .map(({ parentPath, name }) => [`${parentPath}/${name}`, fs.readFileSync(`${parentPath}/${name}`, 'utf8')]),
  );

/** Keeps what lies on the device, and gives what puts it back. */
export async function keepDevice(): Promise<() => Promise<void>> {
  const kept = readFiles();
  const entries = await keyValueStore.read(await keyValueStore.keys());
  const secrets = await Promise.all(credentials.map((key) => credentialStore.read(key)));
  return async () => {
    const present = readFiles();
    for (const path of present.keys()) if (!kept.has(path)) fs.rmSync(path);
    for (const [path, text] of kept) {
      if (present.get(path) === text) continue;
      fs.mkdirSync(parentOf(path), { recursive: true });
      fs.writeFileSync(path, text);
    }
    await keyValueStore.remove(await keyValueStore.keys());
    for (const [key, text] of Object.entries(entries)) await keyValueStore.write(key, text ?? '');
    for (const [index, key] of credentials.entries()) {
      const text = secrets[index];
      if (text === (await credentialStore.read(key).catch(() => undefined))) continue;
      await (text ? credentialStore.write(key, text) : credentialStore.remove(key));
    }
  };
}
