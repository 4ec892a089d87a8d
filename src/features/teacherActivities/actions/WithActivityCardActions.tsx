/*
 * Gives a list of activities its actions and draws the dialogs they open beside it. The list is a
 * function that receives the actions, so the cards need not know how each one is carried out. A
 * press on a card is first turned into one of a few outcomes by getCardPress, and the switch then
 * opens a link, a screen or a dialog. Removing, ending and exporting share one log, tied to the
 * syllabus.
 */
import { type ReactNode, useState } from 'react';
import { getSelectedSyllabusInterval } from '@/data/selectors/syllabusIntervals';
import { useNavigator } from '@/kit/contexts/NavigatorContext';
import { FeatureWebOnlyModal } from '@/kit/feedback/FeatureWebOnlyModal';
import { openLink } from '@/kit/openLink';
import { useSteadyFunctions } from '@/kit/useSteadyFunctions';
import { ACTIVITY_EVENTS } from '@/model/activities/activityEvents';
import { type EnabledActivityActions, getCardPress } from '@/model/activities/cardActions';
import { useGetState } from '@/store/hooks';
import { useActivityChanges } from '@/ui/activities/useActivityChanges';
import { useActivityExport } from './useActivityExport';
import { type SyllabusOfCards, useCardLog } from './useCardLog';
import { useRemoval } from './useRemoval';

interface WithActivityCardActionsProps {
  syllabus: SyllabusOfCards;
  /** The class whose activities are listed. Absent in a list with those of all classes. */
  studentGroupId?: string | null;
  /**
   * Called while drawing, with the same set of actions for the whole list.
   */
  children(actions: EnabledActivityActions): ReactNode;
}

/** What teachers can do with the activities of a list, and the dialogs that this opens. */
export function WithActivityCardActions({ syllabus, studentGroupId, children }: WithActivityCardActionsProps) {
  const getState = useGetState();
  const navigator = useNavigator();
  // Set only when a press asks for a computer, and unset when that dialog is dismissed.
  const [isSentToComputer, setSentToComputer] = useState(false);
  const log = useCardLog(syllabus);
  const remove = useRemoval(log);
  const { end, reschedule, sheets } = useActivityChanges({
    logEnd: (activity) => log({ Mixpanel: ACTIVITY_EVENTS.EndedPrematurely, Intercom: 'Ended homework' }, activity),
  });
  const { askToExport, dialogs } = useActivityExport((activity) => {
    // Read when the log is written, so it is the interval selected at that time. Without a year
    // the property is left out altogether.
    const selectedYear = getSelectedSyllabusInterval(getState())?.calendarYear;
    log({ Mixpanel: ACTIVITY_EVENTS.Exported }, activity, selectedYear ? { selectedYear } : {});
  });

  const actions = useSteadyFunctions<EnabledActivityActions>({
    onHomeworkCardPress(activity, accessedFrom) {
      const { id: activityId, chapterIds, googleDriveUri } = activity;
      // The user is read at the press too, since the outcome depends on who presses as well as on
      // the activity.
      switch (getCardPress(activity, getState().user)) {
        case 'open in Drive':
          return void openLink(googleDriveUri ?? '');
        case 'report':
          return navigator.present({
            screen: 'ActivityReport',
            props: { activityId, syllabusId: activity.syllabusId, accessedFromMixPanelProp: accessedFrom },
          });
        // Goes through the export dialog like an ordinary export. The second argument marks that
        // the activity is to be read.
        case 'read in Drive':
          return askToExport(activity, true);
        // An activity without chapters passes an empty chapterId. A studentGroupId of null becomes
        // undefined, the form in which the screen gets an absent class.
        case 'edit':
          return navigator.present({
            screen: 'HomeworkCreation',
            props: {
              chapterId: chapterIds[0] ?? '',
              syllabusId: syllabus.id,
              homeworkId: activityId,
              studentGroupId: studentGroupId ?? undefined,
            },
          });
        case 'edit on a computer':
          return setSentToComputer(true);
        // A press that has no effect on this activity.
        case null:
      }
    },
    onRescheduleActivityPress: reschedule,
    // Wrapped so that only the activity is passed on. Given askToExport itself, a caller's extra
    // argument would be taken for the mark for reading.
    onExportActivityPress: (activity) => askToExport(activity),
    onEndActivity: end,
    onDeleteHomeworkPress: (activity) => void remove(activity),
  });
  // The dialogs stand next to the list and not inside a card, so they stay when a card disappears.
  return (
    <>
      {children(actions)}
      {sheets}
      {dialogs}
      <FeatureWebOnlyModal
        featureText="continuar a criação da sua prova ou fazer uma nova."
        isVisible={isSentToComputer}
        onDismiss={() => setSentToComputer(false)}
        text="Por enquanto só é possível criar avaliações com o novo recurso de provas pela plataforma Web."
        title="Continue a criação da prova pela Web"
      />
    </>
  );
}
