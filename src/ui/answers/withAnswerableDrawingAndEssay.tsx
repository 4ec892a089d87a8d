import { type ComponentType, useMemo } from 'react';
import { finishAnswer, keepAnswer, keepPart, keepText } from '@/actions/answers/giveAnswer';
import { invariant } from '@/common/invariant';
import { track } from '@/common/reports/track';
import { getMyActivity, getMyAnswer } from '@/data/selectors/myAnswer';
import { carryStatics } from '@/kit/gates/carryStatics';
import { getAnswerKind } from '@/model/answers/getAnswerKind';
import type { ExerciseV2 } from '@/model/models/ExerciseV2';
import type { AnswerKind } from '@/model/records/activity';
import type { AnswerFields } from '@/model/records/answer';
import type { Attachment } from '@/model/records/attachment';
import type { Dispatch } from '@/store/deferredActions';
import { useAppDispatch, useAppSelector } from '@/store/hooks';

/** What is answered, and where the answer belongs: to an activity, else to a chapter. */
export interface AnswerableProps {
  exercise: ExerciseV2;
  /** Null for an answer to the whole exercise. */
  questionId: string | null;
  activityId?: string;
  chapterId?: string;
  /** Where the exercise is shown, for analytics. */
  accessedFrom?: string;
  /** The kind of the answer where the question, the activity and the answer itself leave it open. */
  answerKind?: AnswerKind | null;
  /** The kind of the answer comes from the activity alone. */
  isAssignment?: boolean;
  /** False once the activity is over for the student: only what has reached the school is shown then. */
  canEditAnswer?: boolean;
}

/** The student's answer, for a field that shows it and reports what is done with it. */
export interface AnswerProps {
  /** Names the answer that typed text belongs to. The editing ends when another answer is shown. */
  place: string;
  answer: AnswerFields | null;
  answerKind: AnswerKind | null;
  answerRecordedAt?: Date | null;
  initialAnswerText: string | null;
  photoURIs: string[];
  attachments: Attachment[];
  drawingUri: string | null;
  /** Called while the text is typed. */
  onAnswerTextChange(text: string | null): void;
  /** Called at the end of the editing. */
  onAnswerTextChangeFinished(text: string | null): void;
  onSaveDrawing(photoURI: string): void;
  onAnswerAttachmentsChange(attachments: Attachment[]): void;
  onEditAnswer(): void;
}

/** Turns a field that shows an answer into one in which the signed-in student gives it. */
export function withAnswerableDrawingAndEssay<Props extends object>(Component: ComponentType<Props>) {
  type OuterProps = Omit<Props, keyof AnswerProps | keyof AnswerableProps> &
    Partial<Omit<AnswerProps, 'answer' | 'answerKind'>> &
    AnswerableProps;

  function AnswerableField(props: OuterProps) {
    const { answer, answerKind } = useAnswer(props);
    const { exercise, questionId, activityId, chapterId, accessedFrom } = props;
    const dispatch = useAppDispatch();
    const handlers = useMemo(
      () => createHandlers(dispatch, { exercise, questionId, activityId, chapterId, accessedFrom }),
      [dispatch, exercise, questionId, activityId, chapterId, accessedFrom],
    );
    const place = [activityId ?? chapterId, exercise.exerciseId, questionId].join('/');
    const given = { place, ...describeAnswer(answer), ...handlers, ...props, answer, answerKind };
    return <Component {...(given as unknown as Props)} />;
  }
  const wrapper = carryStatics(AnswerableField, Component, '');
  return Object.assign(wrapper, {
    displayName: `withAnswerableDrawingAndEssay.${Component.displayName || Component.name}`,
  });
}

function useAnswer({ exercise, questionId, isAssignment, canEditAnswer, ...props }: AnswerableProps) {
  const { activityId, chapterId } = props;
  const { exerciseId } = exercise;
  const answer = useAppSelector((state) =>
    getMyAnswer(state, { activityId, chapterId, exerciseId, questionId }, canEditAnswer === false),
  );
  const preferredKind = useAppSelector((state) => {
    const activity = getMyActivity(state, activityId);
    return activity?.answerKindByExerciseId[exerciseId] ?? activity?.answerKind ?? props.answerKind;
  });
  return { answer, answerKind: getAnswerKind(answer, preferredKind, exercise, questionId, isAssignment) };
}

const nothing: never[] = [];

const describeAnswer = (answer: AnswerFields | null) => ({
  answerRecordedAt: answer?.recordedAt,
  initialAnswerText: answer?.textAnswer || null,
  photoURIs: answer?.photoURIs ?? nothing,
  attachments: answer?.attachments ?? nothing,
  drawingUri: answer?.photoURIs[0] ?? null,
});

type Place = Pick<AnswerableProps, 'exercise' | 'questionId' | 'activityId' | 'chapterId' | 'accessedFrom'>;

function createHandlers(dispatch: Dispatch, { exercise, accessedFrom, ...ids }: Place) {
  const { exerciseId, questions } = exercise;
  const { activityId, chapterId, questionId } = ids;
  const place = { ...ids, exerciseId };
  const source = { questions, accessedFrom };
  return {
    onAnswerTextChange(text) {
      dispatch(keepText(place, text));
    },
    /** Stores nothing: `onAnswerTextChange` has stored the text, and another device may have changed it since. */
    onAnswerTextChangeFinished(textAnswer) {
      dispatch(finishAnswer(place, { choiceId: null, textAnswer, answerKind: 'essay' }, source));
    },
    onSaveDrawing(photoURI) {
      dispatch(keepAnswer(place, { photoURIs: [photoURI] }));
      dispatch(finishAnswer(place, { textAnswer: null, answerKind: 'drawing' }, source));
    },
    onAnswerAttachmentsChange(attachments) {
      invariant(activityId, 'a activity id should be selected');
      dispatch(keepPart(place, { attachments }));
    },
    onEditAnswer() {
      track('Clicked Edit Answer', {
        'Accessed From': activityId ? 'Homework Page' : 'Content Page',
        'Chapter Id': activityId ? undefined : chapterId,
        'Homework ID': activityId,
        'Question Id': questionId ?? undefined,
      });
    },
  } satisfies Partial<AnswerProps>;
}
