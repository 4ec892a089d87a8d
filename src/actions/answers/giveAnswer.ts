import { type ActivityExerciseAnswerEvent, eventBus } from '@/common/eventBus';
import { type AnswerPlace, getMyAnswer, getMyChoiceId } from '@/data/selectors/myAnswer';
import type { ExerciseV2 } from '@/model/models/ExerciseV2';
import type { AnswerFields } from '@/model/records/answer';
import type { Deferred } from '@/store/deferredActions';
import { saveAnswer, saveChapterAnswer } from './answers';
import { syncChapterAnswers } from './chapterAnswersSync';

type Content = Partial<Pick<AnswerFields, 'choiceId' | 'textAnswer' | 'photoURIs' | 'attachments'>>;
type Given = Pick<ActivityExerciseAnswerEvent, 'choiceId' | 'textAnswer' | 'answerKind'>;
/** The exercise, and where it is shown. */
type Source = Pick<ExerciseV2, 'questions'> & { accessedFrom?: string };

const blank = { choiceId: null, textAnswer: null, photoURIs: [], attachments: [] };

/** Keeps an answer on the device, in place of all that the question held. */
export const keepAnswer =
  ({ activityId, chapterId, exerciseId, questionId }: AnswerPlace, content: Content): Deferred<void> =>
  (dispatch) => {
    const answer = { ...blank, ...content, exerciseId, questionId };
    if (activityId) dispatch(saveAnswer({ ...answer, activityId }));
    else if (chapterId) dispatch(saveChapterAnswer({ ...answer, activityId: chapterId }));
  };

/** Keeps one part of an answer. The others may have come from another device meanwhile: they stay. */
export const keepPart =
  (place: AnswerPlace, part: Content): Deferred<void> =>
  (dispatch, getState) => {
    const { textAnswer = null, photoURIs = [], attachments = [] } = getMyAnswer(getState(), place) ?? {};
    dispatch(keepAnswer(place, { textAnswer, photoURIs, attachments, ...part }));
  };

/** A text that is there already is not kept again: that would reopen what was handed in. */
export const keepText =
  (place: AnswerPlace, textAnswer: string | null): Deferred<void> =>
  (dispatch, getState) => {
    const held = getMyAnswer(getState(), place)?.textAnswer;
    if ((held || null) !== (textAnswer || null)) dispatch(keepPart(place, { textAnswer }));
  };

/** For an answer that is complete for now: one in a chapter is sent at once, those in an activity later, together. */
export const finishAnswer =
  (
    { activityId, exerciseId, questionId }: AnswerPlace,
    given: Given,
    { questions, accessedFrom }: Source,
  ): Deferred<void> =>
  (dispatch) => {
    const event = { exerciseId, questionId, ...given };
    if (activityId) return eventBus.emit('answer.activityExercise', event);
    void dispatch(syncChapterAnswers());
    eventBus.emit('answer.exercise', { ...event, isCompound: questions.length !== 1, accessedFrom });
  };

/** Gives a choice, unless it is there already. In an activity the photos of the answer stay beside it. */
export const giveChoice =
  (place: AnswerPlace, choiceId: string, source: Source): Deferred<void> =>
  (dispatch, getState) => {
    const state = getState();
    if (getMyChoiceId(state, place) === choiceId) return;
    const photoURIs = (place.activityId && getMyAnswer(state, place)?.photoURIs) || [];
    dispatch(keepAnswer(place, { choiceId, photoURIs }));
    dispatch(finishAnswer(place, { choiceId, textAnswer: null, answerKind: 'multiple choice' }, source));
  };
