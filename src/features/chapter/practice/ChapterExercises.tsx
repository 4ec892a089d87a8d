import { useCallback, useMemo, useState } from 'react';
import { View } from 'react-native';
import { loadChapterAnswers } from '@/actions/answers/chapterAnswersSync';
import { defaultSubjectColors } from '@/common/constants';
import { colors } from '@/common/styles/colors';
import { isBigScreen } from '@/common/styles/screenUtils';
import { styleSheet } from '@/common/styles/styleSheet';
import { getFontScale } from '@/data/selectors/fontScale';
import type { Chapter } from '@/model/models/Chapter';
import type { ExerciseV2 } from '@/model/models/ExerciseV2';
import type { Syllabus } from '@/model/records/syllabus';
import { getSyllabusChapterNumber } from '@/model/syllabi/chapterPlans';
import { Platform } from '@/platform/Platform';
import { useAppSelector } from '@/store/hooks';
import { useFreshAnswers } from '@/ui/answers/useFreshAnswers';
import { ChapterLecturePreviewContainer } from '@/ui/chapters/ChapterLecturePreviewContainer';
import type { ScreenNavigator } from '@/ui/navigation';
import { Carousel } from '@/ui/pager/Carousel';
import { SolutionRating } from '@/ui/ratings/SolutionRating';
import { type OneTimeProps, oneTimeShow } from '@/ui/tips/oneTimeShow';
import { useLatest } from '@/ui/useLatest';
import { ExercisePublicAnswersContainer } from '../publicAnswers/ExercisePublicAnswersContainer';
import { AnswerFeedbackModal } from './AnswerFeedbackModal';
import { PracticeCard } from './PracticeCard';
import { PracticeHeader } from './PracticeHeader';
import { useAnswerModes } from './useAnswerModes';
import { useExerciseReport } from './useExerciseReport';
import { usePractice } from './usePractice';
import { usePracticeLog } from './usePracticeLog';

interface ChapterExercisesProps {
  chapter: Chapter;
  /** Absent in continuing education. */
  syllabus?: Syllabus;
  /** Never empty. */
  exercises: readonly ExerciseV2[];
  isExclusive: boolean;
  initialExerciseId: string;
  versionId?: string;
  navigator: ScreenNavigator;
}

/** Under which it is kept who has closed the warning that nothing can be answered here. */
export const getWarningKey = ({ subject }: Chapter) => subject && `hasSeenWarning-${subject.id}`;

/** The questions of a chapter side by side: students practise them, teachers read them or answer for each other. */
export const ChapterExercises = oneTimeShow<never>()(function ChapterExercises({
  chapter,
  syllabus,
  exercises,
  isExclusive,
  initialExerciseId,
  versionId,
  navigator,
  onShown,
  wasShown,
}: ChapterExercisesProps & OneTimeProps<never>) {
  const { id: chapterId, collectionId } = chapter;
  const syllabusId = syllabus?.id;
  useFreshAnswers(useCallback(() => loadChapterAnswers(chapterId, collectionId), [chapterId, collectionId]));

  const [exerciseId, setExerciseId] = useState(initialExerciseId);
  // A link may name an exercise that is not here, and a refreshed chapter can have fewer.
  const index = Math.max(
    0,
    exercises.findIndex(({ id }) => id === exerciseId),
  );
  const currentId = exercises[index]?.id ?? '';
  const log = usePracticeLog({ chapter, syllabus, exerciseId: currentId });
  const report = useExerciseReport({ chapter, syllabus, exerciseId: currentId, position: index + 1, isExclusive });
  const { solvedIds, openId, feedback, acts } = usePractice({
    chapter,
    syllabusId,
    exercises,
    index,
    turnTo: (next) => setExerciseId(exercises[next]?.id ?? currentId),
    log,
  });

  const { answerabilityByExerciseId, isOnlyReading, isStudent } = useAnswerModes(chapter, exercises);
  const warningKey = getWarningKey(chapter);
  const fontScale = useAppSelector(getFontScale);
  const primaryColor = (chapter.subject ?? defaultSubjectColors).color;
  const [arePagesShown, setPagesShown] = useState(false);

  const latest = useLatest({ onShown });
  /** The same for as long as the chapter is: a card is drawn again for what is new on it. */
  const ofCards = useMemo(
    () => ({
      PublicAnswers: ExercisePublicAnswersContainer,
      onAddPublicAnswerPress: (answeredId: string) =>
        navigator.present({
          screen: 'PublicAnswerForm',
          props: { syllabusId, chapterId, exerciseId: answeredId, versionId },
        }),
      onChapterHelpButtonPress() {
        setPagesShown(true);
        log('askedForHelp');
      },
      onCloseCantAnswerWarning: () => void (warningKey && latest.current.onShown(warningKey)),
      onEssayExerciseAnswerConfirmed: acts.confirmEssay,
      onMultipleChoiceExerciseAnswerConfirmed: acts.confirmChoice,
      onSolutionRequest: acts.solve,
      onSolutionsDisplayToggle: acts.toggleSolution,
      onTryAgain: acts.tryAgain,
      renderSolutionRating:
        isStudent && syllabus
          ? (rated: { exerciseId: string; questionId: string; scale: number }) => (
              <SolutionRating
                {...rated}
                chapter={chapter}
                chapterId={chapterId}
                context="individual practice"
                syllabus={syllabus}
              />
            )
          : undefined,
    }),
    [acts, chapter, chapterId, isStudent, latest, log, navigator, syllabus, syllabusId, versionId, warningKey],
  );
  return (
    <View style={styles.screen}>
      <PracticeHeader
        chapter={chapter}
        chapterNumber={syllabus && getSyllabusChapterNumber(syllabus, chapterId)}
        count={exercises.length}
        log={log}
        onClose={() => navigator.pop()}
        onReport={report.start}
        position={index + 1}
      />
      <Carousel
        borderBetweenCards={0}
        count={exercises.length}
        howMuchToShowOfNeighboringCards={0}
        onSelectedIndexChange={acts.turnTo}
        renderCard={(at) => {
          const exercise = exercises[at];
          return (
            exercise && (
              <PracticeCard
                {...ofCards}
                answerability={answerabilityByExerciseId[exercise.id]}
                chapter={chapter}
                exercise={exercise}
                fontScale={fontScale}
                isCurrentCard={at === index}
                isOpen={exercise.id === openId}
                primaryColor={primaryColor}
                shouldShowCantAnswerWarning={isStudent && isOnlyReading && !!warningKey && !wasShown(warningKey)}
                shouldShowSolutions={solvedIds.has(exercise.id)}
                shouldShowToggle={!isStudent && isOnlyReading}
                showIsNewTag={!isStudent}
                syllabusId={syllabusId}
              />
            )
          );
        }}
        selectedIndex={index}
        showNavigationArrows={isBigScreen() && Platform.OS === 'android'}
      />
      {isStudent && (
        <ChapterLecturePreviewContainer
          chapterId={chapterId}
          collectionId={collectionId}
          onCardPress={(_, selectedCardIndex) => {
            if (!syllabusId || selectedCardIndex < 0) return;
            const props = { syllabusId, chapterId, selectedCardIndex, exerciseId: currentId };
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
        primaryColor={primaryColor}
        visible={feedback.visible}
      />
      {report.modal}
    </View>
  );
});

const styles = styleSheet.create({ screen: { backgroundColor: colors.NEUTRAL_LIGHTEST, flex: 1 } });
