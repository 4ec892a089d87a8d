import { useCallback, useState } from 'react';
import { View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { getSelectedSyllabusInterval } from '@/data/selectors/syllabusIntervals';
import { useNavigator } from '@/kit/contexts/NavigatorContext';
import { Carousel } from '@/kit/pager/Carousel';
import type { ExerciseV2 } from '@/model/models/ExerciseV2';
import { isSyllabusIntervalCurrent } from '@/model/syllabi/intervals';
import { useAppSelector } from '@/store/hooks';
import { ActivityFeedbackContextProvider } from '@/ui/grading/ActivityFeedbackContext';
import { CorrectionsHeader } from '../corrections/CorrectionsHeader';
import { useLeavingCorrections } from '../corrections/useLeavingCorrections';
import type { ReportedActivity } from '../TeacherReportGate';
import { ExerciseReport } from './ExerciseReport';
import { useCorrectionLog } from './useCorrectionLog';

interface ExercisesReportProps extends ReportedActivity {
  exercises: ExerciseV2[];
  /** From 0. */
  initialIndex: number;
  studentId?: string | null;
}

/** The exercises side by side, with the answers to correct below them. A new grade doesn't redraw this component. */
export function ExercisesReport({ activity, syllabus, exercises, initialIndex, studentId }: ExercisesReportProps) {
  const activityId = activity.id;
  const navigator = useNavigator();
  const canEditFeedback = useAppSelector((state) => isSyllabusIntervalCurrent(getSelectedSyllabusInterval(state)));
  const [selectedIndex, selectIndex] = useState(initialIndex);
  // The list of exercises may have become shorter.
  const index = Math.max(0, Math.min(selectedIndex, exercises.length - 1));
  const logSubmitted = useCorrectionLog({
    activity,
    syllabus,
    exercises,
    exerciseId: exercises[index]?.exerciseId,
  });

  const leave = useLeavingCorrections(activityId);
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
      <CorrectionsHeader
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
