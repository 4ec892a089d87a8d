/*
 * Draws sample exercises in several settings: on a page, inside a chapter with answers, with
 * solutions forced open, as a class report and as a small preview. The pieces share one store,
 * whose seeded answers belong to the chapter 'respondido'. OpenableExercise holds the open
 * solutions and the common defaults, while the report and the preview use their components
 * directly.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { Provider } from 'react-redux';
import { colors } from '@/common/styles/colors';
import { BoxTypeContextProvider } from '@/ui/cells/BoxTypeContext';
import { ExerciseCardPreview } from '@/ui/exercises/ExerciseCardPreview';
import { ExerciseRenderer, type ExerciseRendererProps } from '@/ui/exercises/ExerciseRenderer';
import { AnswerPieces } from './AnswerPieces';
import { createExerciseStore, exercises, student } from './ExerciseSamples';
import { Piece } from './Piece';

/**
 * One store for the whole gallery, built at module load and already holding the student's answers.
 */
const store = createExerciseStore();

/** Exercises and answers, as a student, their class and their teacher see them. */
export const ExercisePieces = ({ fontScale }: { fontScale: number }) => (
  <Provider store={store}>
    <Piece name="Página: escolha" isRow={false}>
      <OpenableExercise scale={fontScale} exercise={exercises.choice} index={2} />
    </Piece>
    <Piece name="Página: várias questões" isRow={false}>
      <BoxTypeContextProvider boxType="it_is_your_turn_v2">
        <OpenableExercise scale={fontScale} exercise={exercises.compound} index={3} />
      </BoxTypeContextProvider>
    </Piece>
    <Piece name="Resposta no capítulo" isRow={false}>
      <OpenableExercise scale={fontScale} exercise={exercises.essay} chapterId="respondido" index={0} />
    </Piece>
    <Piece name="Resolução mostrada pela tela" isRow={false}>
      <OpenableExercise
        scale={fontScale}
        exercise={exercises.choice}
        chapterId="respondido"
        showCheckSolutionButton={undefined}
        showSolutions
        answerText="Porque o vapor sobe."
      />
    </Piece>
    <Piece name="Só o gabarito" isRow={false}>
      <OpenableExercise scale={fontScale} exercise={exercises.withoutSolution} chapterId="respondido" showSolutions />
    </Piece>
    <Piece name="Relatório da turma" isRow={false}>
      <ExerciseRenderer
        {...inks}
        scale={fontScale}
        exercise={exercises.choice}
        index={0}
        getChoiceRate={(choice) => (choice.id.includes('sol') ? 0.4 : 0.07)}
        onExerciseReportProblemPress={() => undefined}
        pointsByQuestionId={{ escolha: 1.5 }}
        showReportProblemButton
        showSolutions
        showUsedOnHomeworkTag
      />
    </Piece>
    <Piece name="ExerciseCardPreview">
      <ExerciseCardPreview {...inks} exercise={exercises.choice} scale={0.5 * fontScale} style={{ width: 160 }} />
    </Piece>
    <AnswerPieces fontScale={fontScale} />
  </Provider>
);

/**
 * Declared below ExercisePieces but read just when the components render, by which time the module
 * has finished loading.
 */
const inks = { primaryColor: colors.BLUE_TWO, secondaryColor: colors.VANTEL_PURPLE };

/** An exercise whose solutions its reader can open and close. */
function OpenableExercise(props: Omit<ExerciseRendererProps, 'primaryColor' | 'secondaryColor'>) {
  // Holds the ids of the questions whose solutions are open, so in an exercise with several
  // questions each opens on its own.
  const [openIds, setOpenIds] = useState<ReadonlySet<string>>(new Set());
  // The toggle uses symmetricDifference with a set of one id: {a} with a gives an empty set, {a}
  // with b gives {a, b}. The result is a new set, which lets React notice the change. The caller's
  // props come last and replace the defaults, even when undefined is passed explicitly, as
  // showCheckSolutionButton is in one piece; chapterId stays 'novo' unless given.
  return (
    <View>
      <ExerciseRenderer
        {...inks}
        chapterId="novo"
        canSelectChoice
        showAnswerableField
        student={student}
        showCheckSolutionButton={() => true}
        getSolutionInfoText={(_, questionId) => (questionId === 'texto' ? 'A turma pode ver a resolução.' : null)}
        questionIdsDisplayingSolutions={openIds}
        onQuestionSolutionDisplayToggle={(id) => setOpenIds(openIds.symmetricDifference(new Set([id])))}
        {...props}
      />
    </View>
  );
}
