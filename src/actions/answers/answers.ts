import { getSchoolTime } from '@/common/schoolClock';
import { getMyActivityAnswers, hasSeenExercise } from '@/data/selectors/activityAnswers';
import { getAnswer } from '@/model/answers/getAnswer';
import { takesAnswerBack } from '@/model/answers/givenAnswers';
import type { AnswerFields } from '@/model/records/answer';
import type { Deferred } from '@/store/deferredActions';
import { syncChapterAnswers } from './chapterAnswersSync';

type Question = Pick<AnswerFields, 'activityId' | 'exerciseId' | 'questionId'>;
type Answer = Question & Pick<AnswerFields, 'choiceId' | 'photoURIs' | 'textAnswer' | 'attachments'>;

/** Keeps an answer on the device. It reaches the service with the next submission of its activity. */
export const saveAnswer =
  (answer: Answer): Deferred =>
  (dispatch, getState) => {
    const state = getState();
    const given = getMyActivityAnswers(state, { activityId: answer.activityId, hasActivityEnded: false });
    return dispatch({
      type: 'NEW_ANSWER_FOR_ACTIVITY',
      answer: { ...answer, memberId: state.user.membershipId },
      isCleared: takesAnswerBack(given, answer),
      replaced: getAnswer(given, answer.exerciseId, answer.questionId),
      at: getSchoolTime(),
    });
  };

/**
 * Makes blanks for the questions in `questionIds`, and for all questions of exercises that the student has not seen
 * before. The service may refuse answers that leave out an exercise.
 */
export const createEmptyAnswers =
  (
    activityId: string,
    exercises: { exerciseId: string; questions: { questionId: string }[] }[],
    questionIds: string[],
  ): Deferred<void> =>
  (dispatch, getState) => {
    const { membershipId: memberId } = getState().user;
    const blanks = exercises.flatMap(({ exerciseId, questions }) => {
      const blank = { activityId, exerciseId, memberId };
      const hasSeen = hasSeenExercise(getState(), activityId, exerciseId);
      // An exercise without questions gets a blank, too, which tells that it was seen.
      if (questions.length === 0) return hasSeen ? [] : [blank];
      const missing = questions.filter(({ questionId }) => !hasSeen || questionIds.includes(questionId));
      return missing.map(({ questionId }) => ({ ...blank, questionId }));
    });
    if (blanks.length > 0) dispatch({ type: 'BLANK_ANSWERS_MADE', answers: blanks, at: getSchoolTime() });
  };

/** Keeps an answer to an exercise of a chapter on the device. Its `activityId` is the chapter's id. */
export const saveChapterAnswer =
  (answer: Answer): Deferred<void> =>
  (dispatch, getState) => {
    const { membershipId: memberId } = getState().user;
    dispatch({ type: 'NEW_CHAPTER_ANSWER', answer: { ...answer, memberId }, at: getSchoolTime() });
  };

export const markChapterAnswerAsFinal =
  ({ activityId, exerciseId, questionId }: Question): Deferred<void> =>
  (dispatch, getState) => {
    const answer = { activityId, exerciseId, questionId, memberId: getState().user.membershipId };
    dispatch({ type: 'MARK_CHAPTER_ANSWER_AS_FINAL', answer, at: getSchoolTime() });
    dispatch(syncChapterAnswers());
  };

export const cleanPreviousChapterAnswer =
  ({ activityId, exerciseId, questionId }: Question): Deferred<void> =>
  (dispatch) => {
    const answer = { activityId, exerciseId, questionId };
    dispatch({ type: 'CLEAN_CHAPTER_ANSWER', answer, at: getSchoolTime() });
    dispatch(syncChapterAnswers());
  };
