/*
 * Shows the menus, messages, dialogs and covers of a student's activity with fixed samples, for
 * looking at them outside a real activity. Two pieces of local state drive what can be changed:
 * the selected exercise, shared by three menus, and the name of the open dialog. The remaining
 * handlers do nothing, apart from one button that emits an event. The covers sit in a Provider
 * with a tiny store of their own, and `SampleCover` builds each one from the parts of a single
 * cover family.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { Provider } from 'react-redux';
import { createStore } from 'redux';
import { eventBus } from '@/common/eventBus';
import { colors } from '@/common/styles/colors';
import type { ActivityCoverFamily } from '@/features/studentActivities/cover/ActivityCoverFamily';
import { CoverSections } from '@/features/studentActivities/cover/CoverSections';
import { CustomHeader } from '@/features/studentActivities/cover/coverParts';
import { FinalSegmentsActivityCover } from '@/features/studentActivities/cover/FinalSegmentsActivityCover';
import { NewActivityCover } from '@/features/studentActivities/cover/NewActivityCover';
import { ActivityExitConfirmationModal } from '@/features/studentActivities/dialogs/ActivityExitConfirmationModal';
import { ConfirmExamDeliveryModal } from '@/features/studentActivities/dialogs/ConfirmExamDeliveryModal';
import { ConnectionNeededModal } from '@/features/studentActivities/dialogs/ConnectionNeededModal';
import { ExamSyncStatusModal } from '@/features/studentActivities/dialogs/ExamSyncStatusModal';
import { RecoverableUnexpectedErrorIndicator } from '@/features/studentActivities/UnexpectedErrorIndicator';
import { ChipButton } from '@/kit/buttons/ChipButton';
import { NoConnectionMessage } from '@/kit/feedback/NoConnectionMessage';
import { Toast } from '@/kit/feedback/Toast';
import { makeActivity } from '@/model/activities/fixtures';
import { isAssignment } from '@/model/activities/kinds';
import type { Activity } from '@/model/records/activity';
import { makeDescription } from '@/model/syllabi/fixtures';
import { researchInstructionTemplate } from '@/ui/activities/assignmentInstructionTemplates';
import { StudentAssignment } from '@/ui/activities/StudentAssignment';
import { ExercisesMenu } from '@/ui/exercises/ExercisesMenu';
import { longText, Piece } from './Piece';

const nothing = () => {};
/**
 * The ids are the indexes as text, from '0' to '19', so an index and an id point to the same
 * exercise.
 */
const exercises = Array.from({ length: 20 }, (_, index) => ({ exerciseId: String(index) }));
/**
 * Keyed by exercise id. Object keys are text, so 0 and 2 match the ids '0' and '2'; the other 18
 * exercises have no status, which gives the menu that highlights unanswered ones something to
 * show.
 */
const answered = { 0: 'answered', 2: 'answered' } as const;
const advice = 'Tente reestabelecer sua conexão com a internet. Caso necessário, peça ajuda a um/uma responsável.';
const link = { type: 'uri', title: longText, uri: 'https://escola.example' } as const;

/**
 * Each entry pairs a cover family with the fields of the activity to draw in it, and each family
 * gets two kinds of activity. `as const` keeps values such as 'exam' as literal types, which
 * `makeActivity` needs in place of plain strings. The fields must differ between entries, since
 * their JSON is the React key.
 */
const covers = [
  { Cover: NewActivityCover, type: 'exam', title: 'Prova de frações', instructions: longText },
  { Cover: NewActivityCover, type: 'assignment', assignmentType: 'hands-on', answerKind: 'photo' },
  { Cover: FinalSegmentsActivityCover, type: 'homework', title: longText, instructions: longText },
  { Cover: FinalSegmentsActivityCover, type: 'assignment', assignmentType: 'blank', answerKind: 'text' },
] as const;

/** The pieces that students see around their activities. */
export function ActivityPieces() {
  // An index counted from 0, so the fourth exercise is selected at first. It is one of those
  // without an answer.
  const [selected, setSelected] = useState(3);
  // The name of the dialog to show, or empty for none. One value for all of them means that two
  // can never be open together.
  const [open, setOpen] = useState('');
  // Serves the confirm buttons as well as the close buttons: confirming a sample only shuts its
  // dialog.
  const close = () => setOpen('');
  // Spread into all three menus, so a choice in one moves the selection in the others. The second
  // menu adds points of a quarter of the index, from 0 to 4.75, which shows whole numbers beside
  // fractions.
  const menu = {
    exercises,
    exerciseAnswerStatusesById: answered,
    onSelectExercise: setSelected,
    selectedExerciseIndex: selected,
  };
  // All the dialogs stay mounted and only `visible` changes. Two of them serve several names, so
  // their other props need a valid value even while hidden: with 'exit' open, the connection
  // dialog gets 'delivery' and the sync dialog 'device-conflict', yet neither is visible. A new
  // name in the list of buttons needs a matching `visible` condition, or its button will open
  // nothing. For the covers, `Cover` is split off first, so that only activity fields reach
  // `makeActivity` and the key.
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
      <Piece name="Janelas da atividade">
        {(['start', 'delivery', 'exit', 'confirm', 'pending', 'error', 'device-conflict'] as const).map((name) => (
          <ChipButton key={name} label={name} onPress={() => setOpen(name)} type="BORDERED" />
        ))}
        <ConnectionNeededModal
          activityMoment={open === 'start' ? 'start' : 'delivery'}
          activityType="exam"
          closeModal={close}
          refresh={nothing}
          visible={open === 'start' || open === 'delivery'}
        />
        <ActivityExitConfirmationModal
          activityType="assignment"
          onClose={close}
          onConfirm={close}
          onExitPress={close}
          visible={open === 'exit'}
        />
        <ConfirmExamDeliveryModal onClose={close} onConfirm={close} userName="Lia" visible={open === 'confirm'} />
        <ExamSyncStatusModal
          closeModal={close}
          examHasStartedInAnotherSession
          onChangeDeviceConfirm={close}
          onSyncExam={close}
          status={open === 'pending' || open === 'error' ? open : 'device-conflict'}
          visible={open === 'pending' || open === 'error' || open === 'device-conflict'}
        />
      </Piece>
      <Piece name="RecoverableUnexpectedErrorIndicator" isRow={false}>
        <View style={{ height: 320 }}>
          <RecoverableUnexpectedErrorIndicator
            activityType="assignment"
            color={colors.BLUE_TWO}
            onTryAgainButtonPress={nothing}
          />
        </View>
      </Piece>
      <Piece name="ActivityCover" isRow={false}>
        <Provider store={store}>
          {covers.map(({ Cover, ...fields }) => (
            <View key={JSON.stringify(fields)} style={{ height: 640 }}>
              <SampleCover Cover={Cover} activity={makeActivity({ ...dates, ...fields })} />
            </View>
          ))}
        </Provider>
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

/**
 * The reducer ignores its state and action, so no dispatch can change the contents. It holds only
 * the user's name: a cover that starts to select anything else will find undefined here until it
 * is added.
 */
const store = createStore(() => ({ user: { name: 'Lia Costa' } }));
/**
 * Months count from 0, so 4 is May: the activity runs from 7:00 on the 12th to 18:00 on the 15th,
 * in the time zone of the device. The fields of a cover are spread after these and would win over
 * them.
 */
const dates = { startDate: new Date(2026, 4, 12, 7), endDate: new Date(2026, 4, 15, 18) };
/**
 * Goes both to the cover and to the sections inside it, as does `teacher`, so that the two parts
 * speak of the same chapter and person.
 */
const chapters = [{ title: 'Frações', number: 3 }];
const teacher = { name: 'Rui Prado' };

/**
 * Takes the frame and the main button from the same `Cover`, so the two families are never mixed.
 * The header is for assignments only: for an exam or homework the expression is `false`, which
 * React draws as nothing, and the check is also what makes `assignmentType` available to the
 * types.
 */
const SampleCover = ({ activity, Cover }: { activity: Activity; Cover: ActivityCoverFamily }) => (
  <Cover.ActivityCover
    activity={activity}
    customHeader={isAssignment(activity) && <CustomHeader assignmentType={activity.assignmentType} />}
    examHasStartedInAnotherSession={false}
    numberedChapters={chapters}
    onExitButtonPress={nothing}
    primaryButton={<Cover.PrimaryButton label="Responder" onPress={nothing} />}
    syllabusTitle="Matemática"
    teacher={teacher}
  >
    <CoverSections activity={activity} Cover={Cover} numberedChapters={chapters} teacher={teacher} />
  </Cover.ActivityCover>
);
