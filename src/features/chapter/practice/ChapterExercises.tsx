import { useCallback, useState } from 'react';
import { View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import type { ScreenNavigator } from '@/kit/navigation';
import type { Chapter } from '@/model/models/Chapter';
import type { ExerciseV2 } from '@/model/models/ExerciseV2';
import type { Syllabus } from '@/model/records/syllabus';
import { defaultSubjectColors } from '@/model/subjects/knownSubjects';
import { getSyllabusChapterNumber } from '@/model/syllabi/chapterPlans';
import { useIsStudent } from '@/store/hooks';
import { ChapterLecturePreviewContainer } from '@/ui/chapters/help/ChapterLecturePreviewContainer';
import { useWhatReadersWrote } from '@/ui/chapters/useWhatReadersWrote';
import { AnswerFeedbackModal } from './AnswerFeedbackModal';
import { PracticeCards } from './PracticeCards';
import { PracticeHeader } from './PracticeHeader';
import { useExerciseReport } from './useExerciseReport';
import { usePractice } from './usePractice';
import { usePracticeLog } from './usePracticeLog';

interface ChapterExercisesProps {
  chapter: Chapter;
  /** Absent in continuing education and in previews. */
  syllabus?: Syllabus;
  /** Never empty. */
  exercises: readonly ExerciseV2[];
  isExclusive: boolean;
  initialExerciseId: string;
  versionId?: string;
  navigator: ScreenNavigator;
}

/** The questions of a chapter: students practise them, teachers read them or share answers with colleagues. */
export function ChapterExercises({ initialExerciseId, isExclusive, navigator, ...practised }: ChapterExercisesProps) {
  const { chapter, syllabus, exercises } = practised;
  const { id: chapterId, collectionId, subject } = chapter;
  const syllabusId = syllabus?.id;
  const isStudent = useIsStudent();
  useWhatReadersWrote(chapter, syllabusId);

  const [wantedId, setWantedId] = useState(initialExerciseId);
  // A link may name an exercise that is not here, and a refreshed chapter can have fewer.
  const index = Math.max(
    0,
    exercises.findIndex(({ id }) => id === wantedId),
  );
  const exerciseId = exercises[index]?.id ?? '';
  const log = usePracticeLog({ chapter, syllabus, exerciseId });
  const report = useExerciseReport({ chapter, syllabus, exerciseId, position: index + 1, isExclusive });
  const turnTo = (next: number) => setWantedId(exercises[next]?.id ?? exerciseId);
  const { feedback, ...practice } = usePractice({ chapter, syllabusId, exercises, index, turnTo, log });
  const { acts } = practice;

  const [arePagesShown, setPagesShown] = useState(false);
  const openPages = useCallback(() => {
    setPagesShown(true);
    log('askedForHelp');
  }, [log]);
  const warningKey = subject && `hasSeenWarning-${subject.id}`;
  return (
    <View style={styles.screen}>
      <PracticeHeader
        chapter={chapter}
        chapterNumber={syllabus && getSyllabusChapterNumber(syllabus, chapterId)}
        count={exercises.length}
        log={log}
        onClose={() => navigator.pop()}
        onReport={() => {
          acts.stopJudging();
          report.start();
        }}
        position={index + 1}
      />
      <PracticeCards
        {...practised}
        {...practice}
        index={index}
        oneTimeShowExtraKeys={warningKey ? [warningKey] : []}
        onHelp={openPages}
        warningKey={warningKey}
      />
      {isStudent && (
        <ChapterLecturePreviewContainer
          chapterId={chapterId}
          collectionId={collectionId}
          onCardPress={(_, selectedCardIndex) => {
            if (!syllabusId || selectedCardIndex < 0) return;
            const props = { syllabusId, chapterId, selectedCardIndex, exerciseId };
            navigator.present({ screen: 'ChapterHelp', props });
          }}
          onDismissRequest={() => setPagesShown(false)}
          shouldShowHelpedMe={false}
          syllabusId={syllabusId}
          visible={arePagesShown}
        />
      )}
      <AnswerFeedbackModal
        feedbackType={feedback.type}
        onDismiss={acts.hide}
        onGoToNextExercise={acts.goToNext}
        onHide={acts.leaveAfterLast}
        onSolutionRequest={acts.solve}
        onTryAgain={acts.tryAgain}
        primaryColor={(subject ?? defaultSubjectColors).color}
        visible={feedback.visible}
      />
      {report.modal}
    </View>
  );
}

const styles = styleSheet.create({ screen: { backgroundColor: colors.NEUTRAL_LIGHTEST, flex: 1 } });
