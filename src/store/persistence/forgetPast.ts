import { keyBy } from 'es-toolkit';
import { changeEntries, changeItems, filterEntries } from '@/common/changes';
import type { ActivityAnswers } from '@/model/activities/studentDelivery';
import { isWaiting } from '@/model/answers/givenAnswers';
import type { Activity } from '@/model/records/activity';
import { getNamedYear } from '@/model/syllabi/intervals';
import { isWaiting as isChapterAnswerWaiting } from '../answers/chapterAnswers';
import type { AppState } from '../appReducer';
import { isUnsent } from '../highlights/highlightSlices';
import type { RootState } from '../rootReducer';

/**
 * Drops old data of which the school has a copy. Only the start of the app may do this: later a screen could show them,
 * or a late reply could refer to them.
 */
export function forgetPast(state: AppState): AppState {
  const studentActivitiesResource = keepLastYears(state.studentActivitiesResource);
  const listedIds = findIds(studentActivitiesResource);
  const allIds = findIds(state.studentActivitiesResource);
  const keepAnswers = (answers: ActivityAnswers) =>
    filterEntries(answers, (members, id) => {
      const isPast = allIds.has(id) && !listedIds.has(id);
      return !isPast || Object.values(members).flatMap(Object.values).flat().some(isWaiting);
    });
  const answers = keepAnswers(state.answers);
  const intervals = state.syllabusIntervalsResource.data ?? [];
  const lastYears = keepLastYears(keyBy(intervals, ({ displayName }) => displayName));
  const pastSyllabusIds = intervals
    .filter(({ displayName }) => !(displayName in lastYears))
    .flatMap(({ syllabusIds }) => syllabusIds);
  return {
    ...withPhotosAtSchool(state),
    activitiesResource: keepLastYears(state.activitiesResource),
    allExtraContentsResource: keepLastYears(state.allExtraContentsResource),
    answers,
    chapterExtraContents: filterEntries(state.chapterExtraContents, (_, id) => !pastSyllabusIds.includes(id)),
    chapterHighlightsResourceBySyllabusInterval: keepLastYears(
      state.chapterHighlightsResourceBySyllabusInterval,
      ({ data = {} }) => Object.values(data).some(isUnsent),
    ),
    chapterSummariesResource: keepLastYears(state.chapterSummariesResource),
    // A teacher has answers only to the activities whose reports were fetched last. The corrections of any other
    // activity are dropped, unless one of them is unsent.
    homeworkFeedbacks: filterEntries(
      state.homeworkFeedbacks,
      (feedbacks, id) => id in answers || listedIds.has(id) || feedbacks.some(({ needsSync }) => needsSync),
    ),
    localActivityAnswers: keepAnswers(state.localActivityAnswers),
    setAside: changeEntries(state.setAside, withPhotosAtSchool),
    studentActivitiesResource,
  };
}

/** Of what is stored by interval, keeps the latest two calendar years, and older things that are needed. */
function keepLastYears<T>(byInterval: Record<string, T>, isNeeded: (one: T) => boolean = () => false) {
  const yearOf = (displayName: string) => getNamedYear({ displayName });
  const latest = Math.max(...Object.keys(byInterval).map(yearOf));
  return filterEntries(byInterval, (one, name) => !(yearOf(name) < latest - 1) || isNeeded(one));
}

const findIds = (lists: Record<string, { data?: Activity[] }>) =>
  new Set(Object.values(lists).flatMap(({ data = [] }) => data.map(({ id }) => id)));

/** In ms. The photos of an answer to a chapter stay on the device for so long, and can be seen offline. */
const photosStayFor = 30 * 86_400_000;

/** For older answers to a chapter, uses the school's copies of the photos: then their files can leave the device. */
function withPhotosAtSchool<State extends Partial<Pick<RootState, 'chapterAnswers' | 'photoUploads'>>>(
  state: State,
): State {
  const { chapterAnswers = [], photoUploads = {} } = state;
  const changed = changeItems(chapterAnswers, (answer) =>
    isChapterAnswerWaiting(answer) ||
    Date.now() - Number(answer.recordedAt) < photosStayFor ||
    !answer.photoURIs.some((uri) => photoUploads[uri]?.remoteURI)
      ? answer
      : { ...answer, photoURIs: answer.photoURIs.map((uri) => photoUploads[uri]?.remoteURI ?? uri) },
  );
  return changed === chapterAnswers ? state : { ...state, chapterAnswers: changed };
}
