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
 * What a start leaves behind: the school has it, nothing of it is on a screen yet, and no reply under way was asked for
 * with it.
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
    // Of a teacher's the answers tell which reports are the latest.
    homeworkFeedbacks: filterEntries(
      state.homeworkFeedbacks,
      (feedbacks, id) => id in answers || listedIds.has(id) || feedbacks.some(({ needsSync }) => needsSync),
    ),
    localActivityAnswers: keepAnswers(state.localActivityAnswers),
    setAside: changeEntries(state.setAside, withPhotosAtSchool),
    studentActivitiesResource,
  };
}

/** Of what is kept by interval this year and the last. */
function keepLastYears<T>(byInterval: Record<string, T>, isNeeded: (one: T) => boolean = () => false) {
  const yearOf = (displayName: string) => getNamedYear({ displayName });
  const latest = Math.max(...Object.keys(byInterval).map(yearOf));
  return filterEntries(byInterval, (one, name) => !(yearOf(name) < latest - 1) || isNeeded(one));
}

const findIds = (lists: Record<string, { data?: Activity[] }>) =>
  new Set(Object.values(lists).flatMap(({ data = [] }) => data.map(({ id }) => id)));

/** In ms. So long a photo in a book can be seen without a line, too. */
const photosStayFor = 30 * 86_400_000;

/** Once the school has had an answer in a book for long, its photos are read there, and their files can go. */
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
