import { useState } from 'react';
import { View } from 'react-native';
import { eventBus } from '@/common/eventBus';
import { makeDescription } from '@/model/syllabi/fixtures';
import { researchInstructionTemplate } from '@/ui/activities/assignmentInstructionTemplates';
import { StudentAssignment } from '@/ui/activities/StudentAssignment';
import { ChipButton } from '@/ui/buttons/ChipButton';
import { ExercisesMenu } from '@/ui/exercises/ExercisesMenu';
import { NoConnectionMessage } from '@/ui/feedback/NoConnectionMessage';
import { Toast } from '@/ui/feedback/Toast';
import { longText, Piece } from './Piece';

const nothing = () => {};
const exercises = Array.from({ length: 20 }, (_, index) => ({ exerciseId: String(index) }));
const answered = { 0: 'answered', 2: 'answered' } as const;
const advice = 'Tente reestabelecer sua conexão com a internet. Caso necessário, peça ajuda a um/uma responsável.';
const link = { type: 'uri', title: longText, uri: 'https://escola.example' } as const;

/** What students meet around their activities. */
export function ActivityPieces() {
  const [selected, setSelected] = useState(3);
  const menu = {
    exercises,
    exerciseAnswerStatusesById: answered,
    onSelectExercise: setSelected,
    selectedExerciseIndex: selected,
  };
  return (
    <>
      <Piece name="ExercisesMenu" isRow={false}>
        <ExercisesMenu {...menu} />
        <ExercisesMenu {...menu} exercisesPoints={exercises.map((_, index) => index / 4)} />
        <ExercisesMenu {...menu} shouldHighlightUnansweredExercises />
        <ChipButton label="Entregar" onPress={() => eventBus.emit('activity.triedToDeliver', {})} />
      </Piece>
      <Piece name="Toast" isRow={false}>
        <View style={{ height: 90 }}>
          <Toast text="Responda a atividade antes de entregar" type="error" />
        </View>
        <View style={{ height: 90 }}>
          <Toast text={longText} type="success" isWithAutoDismiss />
        </View>
      </Piece>
      <Piece name="NoConnectionMessage" isRow={false}>
        <NoConnectionMessage adviceText={advice} closeModal={nothing} refresh={nothing} />
      </Piece>
      <Piece name="StudentAssignment" isRow={false}>
        <View style={{ height: 560 }}>
          <StudentAssignment
            header={
              <StudentAssignment.Header
                assignmentTitle={makeDescription().title}
                assignmentTypeLabel="Pesquisa"
                enableSubmitButton={false}
                onExitRequested={nothing}
                onSubmit={nothing}
                shouldShowActivityNewInterface
              />
            }
          >
            <StudentAssignment.Instructions content={researchInstructionTemplate} />
            <StudentAssignment.AttachmentList assignmentAttachments={[link, link]} onAttachmentPress={nothing} />
            <StudentAssignment.Separator />
          </StudentAssignment>
        </View>
      </Piece>
    </>
  );
}
