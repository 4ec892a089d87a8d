import { useEffect, useRef, useState } from 'react';
import { eventBus } from '@/common/eventBus';
import { track } from '@/common/reports/track';
import type { ScreenNavigator } from '@/kit/navigation';
import { useBackButton } from '@/kit/useBackButton';
import { HOMEWORK_EVENTS } from '@/model/activities/activityEvents';
import type { HandInObstacles } from '@/model/activities/handInObstacles';
import { getExerciseKind } from '@/model/answers/questions';
import type { ActivityType, AnswerKind } from '@/model/records/activity';
import { defaultSubjectColors } from '@/model/subjects/knownSubjects';
import { useGetState, useIsOnline } from '@/store/hooks';
import { SegmentContextProvider } from '@/ui/syllabi/SegmentContextProvider';
import { ConfirmExamDeliveryModal } from '../dialogs/ConfirmExamDeliveryModal';
import { ConnectionNeededModal } from '../dialogs/ConnectionNeededModal';
import { UnansweredQuestionsReport } from './UnansweredQuestionsReport';

interface UnansweredQuestionsReportSceneProps extends HandInObstacles {
  activityId: string;
  activityType: ActivityType;
  getAnswerKind(exerciseId: string): AnswerKind | null;
  /** From 1. */
  getExerciseNumber(exerciseId: string): number;
  onPressedExercise(exerciseId: string): void;
  /** Closes this screen and hands in. */
  onSubmitWithUnansweredQuestions(): void;
  primaryColor?: string;
  /** The student's first name. */
  userName: string;
  navigator: ScreenNavigator;
}

/** Opens over the exercises when a hand-in still lacks answers or photos. An exam can be handed in all the same. */
export function UnansweredQuestionsReportScene(props: UnansweredQuestionsReportSceneProps) {
  const { activityId, activityType, getAnswerKind, getExerciseNumber, navigator } = props;
  const {
    exerciseIdsWithFailedPhotoUploads = [],
    exerciseIdsWithInvalidPhotoURIs = [],
    unsubmittableExercises = [],
  } = props;
  const isExam = activityType === 'exam';
  const isOnline = useIsOnline();
  const getState = useGetState();
  const [dialog, setDialog] = useState<'confirm' | 'no connection' | null>(null);
  const later = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(later.current), []);
  useEffect(() => {
    const opened = { 'Activity ID': activityId, 'Activity Type': activityType };
    track(HOMEWORK_EVENTS.OpenedUnansweredQuestionsReport, opened);
  }, [activityId, activityType]);

  const goBack = () => {
    navigator.pop();
    eventBus.emit('activity.triedToDeliver', {});
  };
  useBackButton(() => {
    goBack();
    return true;
  });
  const submit = () => {
    setDialog(null);
    if (getState().connectionStatus.isOnline) props.onSubmitWithUnansweredQuestions();
    else later.current = setTimeout(() => setDialog('no connection'), 500);
  };
  return (
    <SegmentContextProvider fromActivityId={{ activityId }}>
      <UnansweredQuestionsReport
        exerciseIdsWithFailedPhotoUploads={exerciseIdsWithFailedPhotoUploads}
        exerciseIdsWithInvalidPhotoURIs={exerciseIdsWithInvalidPhotoURIs}
        isExam={isExam}
        isOnline={isOnline}
        onBackPress={goBack}
        onDeliverButtonPress={isExam ? () => setDialog('confirm') : null}
        onExerciseDataPress={(exerciseId) => {
          const pressed = { 'Activity ID': activityId, 'Activity Type': activityType, 'Exercise ID': exerciseId };
          track(HOMEWORK_EVENTS.StudentUnansweredQuestionPressed, pressed);
          props.onPressedExercise(exerciseId);
          navigator.pop();
        }}
        primaryColor={props.primaryColor ?? defaultSubjectColors.color}
        unsubmittableExercisesInfo={unsubmittableExercises.map((exercise) => ({
          id: exercise.exerciseId,
          index: getExerciseNumber(exercise.exerciseId),
          exerciseKind: getExerciseKind(exercise),
          answerKind: getAnswerKind(exercise.exerciseId),
        }))}
      />
      <ConfirmExamDeliveryModal
        onClose={() => setDialog(null)}
        onConfirm={submit}
        userName={props.userName}
        visible={dialog === 'confirm'}
      />
      <ConnectionNeededModal
        activityMoment="delivery"
        activityType={activityType}
        closeModal={() => setDialog(null)}
        refresh={() => {
          if (getState().connectionStatus.isOnline) submit();
        }}
        visible={dialog === 'no connection'}
      />
    </SegmentContextProvider>
  );
}
