/*
 * Shows one sample exercise at a time under a row of tabs, as a card that reacts to answers. The
 * URL's query picks the first tab and the font scale, the selected tab supplies an exercise and
 * prop overrides, and Practice joins them with the answer read from the store. All tabs use one
 * store.
 */
import { useState } from 'react';
import { Provider } from 'react-redux';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { fontScales } from '@/common/utils';
import { getMyAnswer, getMyChoiceId } from '@/data/selectors/myAnswer';
import { OrientationProvider } from '@/kit/contexts/OrientationContext';
import { SafeAreaView } from '@/kit/layout/SafeAreaView';
import { TabSelector } from '@/kit/lists/TabSelector';
import { getExerciseKind } from '@/model/answers/questions';
import type { ExerciseV2 } from '@/model/models/ExerciseV2';
import { useAppSelector } from '@/store/hooks';
import { ExerciseCard, type ExerciseCardProps } from '@/ui/exercises/ExerciseCard';
import { createExerciseStore, exercises } from './ExerciseSamples';

const store = createExerciseStore();
/**
 * Read once at module load. Where there is no location, the search is undefined, the parameters
 * are empty and the defaults apply.
 */
const asked = new URLSearchParams(globalThis.location?.search);

/**
 * The props of a tab are spread last in Practice, so they win over its own values: canAnswer false
 * here replaces the true set there.
 */
const tabs: { title: string; exercise: ExerciseV2; props?: Partial<ExerciseCardProps> }[] = [
  { title: 'Texto', exercise: exercises.essay },
  { title: 'Escolha', exercise: exercises.choice },
  {
    title: 'Bloqueado',
    exercise: exercises.choice,
    props: { answerBlockerType: 'correctChoice', showTryAgain: true, showFooter: false },
  },
  {
    title: 'Professor(a)',
    exercise: exercises.compound,
    props: { canAnswer: false, shouldShowToggle: true, showFooter: false },
  },
  {
    title: 'Aviso',
    exercise: exercises.essay,
    props: { canAnswer: false, shouldShowCantAnswerWarning: true, showFooter: false },
  },
  { title: 'Pública', exercise: exercises.essay, props: { areAnswersPublic: true } },
];

/** An exercise as large as the screen: `/?kit=exercise`, and `&tab=2` for the third tab. */
export function ExerciseCardPage() {
  // The number is a zero-based index, so tab=2 selects "Bloqueado" and a missing parameter gives
  // 0.
  const [index, setIndex] = useState(Number(asked.get('tab') ?? 0));
  // Undefined for an index outside the list or for NaN from a non-numeric parameter; the tabs are
  // then drawn without a card.
  const tab = tabs[index];
  // The key on Practice remounts it at each tab change, which closes the solutions. Without it,
  // "Escolha" and "Bloqueado", neighbours that use the same exercise, would share isOpen.
  return (
    <Provider store={store}>
      <OrientationProvider>
        <SafeAreaView style={styles.page}>
          <TabSelector
            tabs={tabs}
            selectedIndex={index}
            onChangeSelectedIndex={setIndex}
            markerColor={colors.BLUE_TWO}
          />
          {tab && <Practice key={index} exercise={tab.exercise} {...tab.props} />}
        </SafeAreaView>
      </OrientationProvider>
    </Provider>
  );
}

/** An exercise that can be answered and confirmed as in a chapter's practice. */
function Practice({ exercise, ...props }: Partial<ExerciseCardProps> & { exercise: ExerciseV2 }) {
  // Confirming an answer opens the solutions, trying again closes them and the toggle flips them.
  // The footer and the try-again button follow this flag in opposite ways.
  const [isOpen, setOpen] = useState(false);
  const place = { chapterId: 'prática', exerciseId: exercise.id, questionId: null };
  const answer = useAppSelector((state) => getMyAnswer(state, place));
  // 'escolha' is the questionId of the multiple-choice sample, so the choice is looked up under
  // that question while the text answer is looked up with a null one.
  const choiceId = useAppSelector((state) => getMyChoiceId(state, { ...place, questionId: 'escolha' }));
  const open = () => setOpen(true);
  return (
    <ExerciseCard
      answerText={answer?.textAnswer}
      canAnswer
      chapterId={place.chapterId}
      exercise={exercise}
      exerciseKind={getExerciseKind(exercise)}
      fontScale={Object.values(fontScales)[Number(asked.get('scale') ?? 0)]?.scale}
      onEssayExerciseAnswerConfirmed={open}
      onMultipleChoiceExerciseAnswerConfirmed={open}
      onSolutionsDisplayToggle={() => setOpen(!isOpen)}
      onTryAgain={() => setOpen(false)}
      primaryColor={colors.VANTEL_PURPLE}
      selectedChoiceId={choiceId}
      shouldShowSolutions={isOpen}
      showFooter={!isOpen}
      showTryAgain={isOpen}
      {...props}
    />
  );
}

const styles = styleSheet.create({ page: { flex: 1 } });
