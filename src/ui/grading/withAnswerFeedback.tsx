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
  /** Needed for coordinators: their activities are stored under the syllabus. */
  syllabusId?: string;
}

export interface FeedbackProps {
  /** Names the answer, so that a half-written comment never goes to another answer. */
  place: string;
  activity?: Activity;
  initialComment?: string | null;
  initialSelectedGrade?: string | null;
  /** The student can read the feedback. */
  isPublished?: boolean;
  /** Membership id. Absent until the feedback has come from the school. */
  teacherId?: string | null;
  timestamp?: string | null;
  /** Stores a grade while it is typed. */
  onFeedbackGradeChange(grade: string | null): void;
  onFeedbackGradeSelected(comment: string, grade: string | null): void;
  /** Stores a comment while it is written. */
  onFeedbackCommentChange(comment: string, grade: string | null): void;
  /** Tells analytics that a changed comment is finished. `onFeedbackCommentChange` has stored it already. */
  onFeedbackCommentSaved(grade: string | null): void;
}

/** Gives a component the feedback on one answer, and functions to change it. Props from the caller replace these. */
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

  /** Saves a new grade or comment. The other one comes from the store: the drawn value may be out of date. */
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
