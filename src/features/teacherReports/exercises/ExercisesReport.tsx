import { useCallback, useContext, useState } from 'react';
import { View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { takeOverUnsavedWork } from '@/common/unsavedWork';
import { getActivityUnsyncedFeedbacks } from '@/data/selectors/activityFeedbacks';
import { getSelectedSyllabusInterval } from '@/data/selectors/syllabusIntervals';
import { useNavigator } from '@/kit/contexts/NavigatorContext';
import { PlaceContext } from '@/kit/contexts/PlaceContext';
import { Carousel } from '@/kit/pager/Carousel';
import { useBackButton } from '@/kit/useBackButton';
import type { ExerciseV2 } from '@/model/models/ExerciseV2';
import { isSyllabusIntervalCurrent } from '@/model/syllabi/intervals';
import { show } from '@/platform/alerts';
import { useAppSelector, useGetState } from '@/store/hooks';
import { ActivityFeedbackContextProvider } from '@/ui/grading/ActivityFeedbackContext';
import type { ReportedActivity } from '../TeacherReportGate';
import { ExerciseReport } from './ExerciseReport';
import { ExercisesReportHeader } from './ExercisesReportHeader';
import { useCorrectionLog } from './useCorrectionLog';

interface ExercisesReportProps extends ReportedActivity {
  exercises: ExerciseV2[];
  /** From 0. */
  initialIndex: number;
  studentId?: string | null;
}

/** The exercises side by side, with the answers under them to be corrected. Grades redraw nothing here. */
export function ExercisesReport({ activity, syllabus, exercises, initialIndex, studentId }: ExercisesReportProps) {
  const activityId = activity.id;
  const navigator = useNavigator();
  const { close } = useContext(PlaceContext);
  const getState = useGetState();
  const canEditFeedback = useAppSelector((state) => isSyllabusIntervalCurrent(getSelectedSyllabusInterval(state)));
  const [selectedIndex, selectIndex] = useState(initialIndex);
  // The list may have become shorter.
  const index = Math.max(0, Math.min(selectedIndex, exercises.length - 1));
  const logSubmitted = useCorrectionLog({
    activity,
    syllabus,
    exercises,
    exerciseId: exercises[index]?.exerciseId,
  });

  const leave = () => {
    takeOverUnsavedWork(activityId);
    if (getActivityUnsyncedFeedbacks(getState(), activityId).length === 0) {
      navigator.pop();
      return;
    }
    show('Deseja sair?', 'É possível que as alterações feitas não sejam salvas.', [
      { text: 'Cancelar', style: 'cancel' },
      // A link may have covered the screen meanwhile.
      { text: 'Sair', onPress: close },
    ]);
  };
  useBackButton(() => {
    leave();
    return true;
  });
  const openPhotos = useCallback(
    (exerciseId: string, questionId: string, memberId: string) =>
      navigator.present({
        screen: 'ExercisePhotosViewer',
        props: { homeworkId: activityId, memberId, exerciseId, questionId },
      }),
    [activityId, navigator],
  );
  return (
    <View style={styles.screen}>
      <ExercisesReportHeader
        activity={activity}
        canEditFeedback={canEditFeedback}
        onBack={leave}
        onSubmitted={logSubmitted}
      />
      <ActivityFeedbackContextProvider
        canEditAnswerGrade={canEditFeedback && activity.hasExceededDeadline}
        canEditFeedback={canEditFeedback}
        showGrade
      >
        <Carousel
          borderBetweenCards={0}
          count={exercises.length}
          howMuchToShowOfNeighboringCards={0}
          onSelectedIndexChange={selectIndex}
          renderCard={(at) => {
            const exercise = exercises[at];
            return (
              exercise && (
                <ExerciseReport
                  activity={activity}
                  exercise={exercise}
                  number={at + 1}
                  onPhotoPress={openPhotos}
                  studentId={studentId}
                  syllabus={syllabus}
                />
              )
            );
          }}
          selectedIndex={index}
        />
      </ActivityFeedbackContextProvider>
    </View>
  );
}

const styles = styleSheet.create({ screen: { backgroundColor: colors.NEUTRAL_LIGHTEST, flex: 1 } });
