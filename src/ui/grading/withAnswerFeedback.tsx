import type { ComponentType } from 'react';
import { saveHomeworkFeedback } from '@/actions/activities/homeworkFeedback';
import { eventBus } from '@/common/eventBus';
import { getAnsweredActivity, getAnswerFeedback } from '@/data/selectors/activityFeedbacks';
import { carryStatics } from '@/kit/gates/carryStatics';
import { getAnswerName } from '@/model/answers/correctionSteps';
import { readPercentage } from '@/model/answers/feedbackGrades';
import type { Activity } from '@/model/records/activity';
import type { GradedAnswer } from '@/store/feedback/feedbackSlices';
import { useAppDispatch, useAppSelector, useGetState } from '@/store/hooks';

export interface GradedAnswerProps extends GradedAnswer {
  questionId: string;
  exerciseId: string;
  /** Where a coordinator finds the activity. */
  syllabusId?: string;
}

export interface FeedbackProps {
  /** Tells one answer from all others: a comment stays with it. */
  place: string;
  activity?: Activity;
  initialComment?: string | null;
  initialSelectedGrade?: string | null;
  /** The student has it. */
  isPublished?: boolean;
  /** Membership id. None until the school has told the feedback. */
  teacherId?: string | null;
  timestamp?: string | null;
  /** Keeps a grade while it is typed. */
  onFeedbackGradeChange(grade: string | null): void;
  onFeedbackGradeSelected(comment: string, grade: string | null): void;
  /** Keeps a comment while it is written. */
  onFeedbackCommentChange(comment: string, grade: string | null): void;
  /** Tells that a changed comment is finished. It is kept by then. */
  onFeedbackCommentSaved(grade: string | null): void;
}

/** Gives a component the feedback on one answer, and ways to change it. What the caller gives wins. */
export function withAnswerFeedback<Props extends object>(Component: ComponentType<Props>) {
  type OuterProps = Omit<Props, keyof FeedbackProps> & Partial<FeedbackProps> & GradedAnswerProps;

  function AnswerWithFeedback(props: OuterProps) {
    const given = { ...useAnswerFeedback(props), ...props };
    return <Component {...(given as unknown as Props)} />;
  }
  const displayName = `WithAnswerFeedback.${Component.displayName || Component.name}`;
  return Object.assign(carryStatics(AnswerWithFeedback, Component, ''), { displayName });
}

function useAnswerFeedback({
  homeworkId,
  exerciseId,
  questionId,
  studentId,
  syllabusId,
}: GradedAnswerProps): FeedbackProps {
  const answer = { homeworkId, exerciseId, questionId, studentId };
  const dispatch = useAppDispatch();
  const getState = useGetState();
  const feedback = useAppSelector((state) => getAnswerFeedback(state, answer));
  const activity = useAppSelector((state) => getAnsweredActivity(state, { homeworkId, syllabusId }));

  /** Beside what is kept now: grade and comment may end in one moment, each with what was drawn of the other. */
  const save = (changed: { comment: string } | { grade: string | null }) => {
    const kept = getAnswerFeedback(getState(), answer);
    const { comment, grade } = { comment: kept?.comment ?? '', grade: kept?.grade ?? null, ...changed };
    dispatch(saveHomeworkFeedback({ ...answer, comment, grade }));
  };
  const describe = (grade: string | null) => ({ studentId, exerciseId, questionId, grade: readPercentage(grade) });
  return {
    place: `${homeworkId}/${getAnswerName(answer)}`,
    activity,
    initialComment: feedback?.comment,
    initialSelectedGrade: feedback?.grade,
    isPublished: feedback?.published,
    teacherId: feedback?.teacherId,
    timestamp: feedback?.updatedAt,
    onFeedbackGradeChange: (grade) => save({ grade }),
    onFeedbackGradeSelected(_, grade) {
      save({ grade });
      eventBus.emit('gradeSelected.answerFeedback', describe(grade));
    },
    onFeedbackCommentChange: (comment) => save({ comment }),
    onFeedbackCommentSaved(grade) {
      eventBus.emit('commentSaved.answerFeedback', describe(grade));
    },
  };
}
