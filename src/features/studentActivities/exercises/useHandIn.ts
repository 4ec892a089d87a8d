import { useEffect, useRef, useState } from 'react';
import { eventBus } from '@/common/eventBus';
import { getFirstPart } from '@/common/stringUtils';
import { takeOverUnsavedWork } from '@/common/unsavedWork';
import { getMyActivityAnswers } from '@/data/selectors/activityAnswers';
import type { Route, ScreenNavigator } from '@/kit/navigation';
import { useIsOpen } from '@/kit/useIsOpen';
import { ACTIVITY_EVENTS, HOMEWORK_EVENTS } from '@/model/activities/activityEvents';
import { getHandInObstacles, type HandInObstacles } from '@/model/activities/handInObstacles';
import { isExam, isHomework } from '@/model/activities/kinds';
import type { ExerciseV2 } from '@/model/models/ExerciseV2';
import type { Activity } from '@/model/records/activity';
import { useGetState } from '@/store/hooks';
import { findLostPhotos } from '../findLostPhotos';
import type { LogActivityEvent } from '../useActivityLog';

interface HandIn {
  activity: Activity;
  exercises: ExerciseV2[];
  primaryColor: string;
  referrer?: string;
  navigator: ScreenNavigator;
  /** Puts another page in place of the exercises, and of whatever lies over them. */
  leaveTo(route: Route): void;
  selectExercise(index: number): void;
  hasNewInterface: boolean;
}

type Dialog = 'confirm exam' | 'no connection' | null;

/** In ms: a dialog opens once the one before it has gone. */
const dialogRest = 500;

/** Leads from a press on "Entregar", or from the end of an exam, to the screen that hands in. */
export function useHandIn(
  { activity, exercises, referrer, navigator, leaveTo, selectExercise, hasNewInterface, primaryColor }: HandIn,
  log: LogActivityEvent,
) {
  const getState = useGetState();
  const [dialog, setDialog] = useState<Dialog>(null);
  const [attempts, setAttempts] = useState(0);
  const [showsMissing, setShowsMissing] = useState(false);
  const [lostPhotoURIs, setLostPhotoURIs] = useState<readonly string[]>([]);
  const triedToLeave = useRef(false);
  const later = useRef<ReturnType<typeof setTimeout>>(undefined);
  const isOpen = useIsOpen();
  useEffect(() => () => clearTimeout(later.current), []);

  // The menu's rings around unanswered questions must be drawn before they are told to pulse.
  useEffect(() => {
    if (attempts > 0) eventBus.emit('activity.triedToDeliver', {});
  }, [attempts]);

  const wait = (ms: number, run: () => void) => {
    clearTimeout(later.current);
    later.current = setTimeout(run, ms);
  };
  const tellNoConnection = () => {
    if (dialog === 'no connection') return;
    setDialog(null);
    wait(dialogRest, () => setDialog('no connection'));
  };

  const start = (examExpiredAt?: Date) => {
    setDialog(null);
    const { DeliveryStarted } = HOMEWORK_EVENTS;
    log(
      { Mixpanel: DeliveryStarted, Intercom: 'Started homework delivery' },
      { 'Tried to leave': triedToLeave.current },
    );
    if (referrer === 'Minha Semana') log({ Intercom: 'Started homework delivery [Minha Semana]' });
    leaveTo({ screen: 'TryingToDeliverActivity', props: { activityId: activity.id, examExpiredAt } });
  };
  const confirm = () => {
    if (getState().connectionStatus.isOnline) start();
    else tellNoConnection();
  };

  const list = (obstacles: HandInObstacles) => {
    const getExerciseNumber = (id: string) => exercises.findIndex(({ exerciseId }) => exerciseId === id) + 1;
    const getAnswerKind = (id: string) => activity.answerKindByExerciseId[id] ?? activity.answerKind ?? null;
    navigator.push({
      screen: 'ActivityUnansweredQuestionsReport',
      props: {
        ...obstacles,
        activityId: activity.id,
        activityType: activity.type,
        getAnswerKind,
        getExerciseNumber,
        onPressedExercise: (id: string) => selectExercise(getExerciseNumber(id) - 1),
        onSubmitWithUnansweredQuestions() {
          start();
          log({ Mixpanel: ACTIVITY_EVENTS.DeliveredWithBlankAnswers });
        },
        primaryColor,
        userName: getFirstPart(getState().user.name),
      },
    });
  };

  const tryToHandIn = async (examExpiredAt?: Date) => {
    // Until its text and photos are kept, a question looks unanswered. At the end of an exam `sendAnswers` keeps them.
    const kept = takeOverUnsavedWork();
    setAttempts((count) => count + 1);
    if (!examExpiredAt) await kept;
    const { photoUploads, connectionStatus } = getState();
    const answers = getMyActivityAnswers(getState(), { activityId: activity.id });
    const work = { exercises, answers, photoUploads };
    const lost = await findLostPhotos(work);
    if (!isOpen.current) return;
    setLostPhotoURIs(lost);
    for (const uri of lost) log({ Mixpanel: HOMEWORK_EVENTS.InvalidPhotoDeliveryTrial }, { PhotoURI: uri });
    log({ Mixpanel: ACTIVITY_EVENTS.DeliveryPressed });

    const obstacles = getHandInObstacles(work, lost);
    const count = obstacles.unsubmittableExercises.length;
    if (examExpiredAt) start(examExpiredAt);
    else if (count > 0 && hasNewInterface && isHomework(activity)) setShowsMissing(true);
    else if (count > 0) list(obstacles);
    else if (isExam(activity)) setDialog('confirm exam');
    else if (connectionStatus.isOnline) start();
    else tellNoConnection();
  };

  return {
    tryToHandIn,
    /** For the dialog that asks whether to leave: it has to be gone before another one opens. */
    handInInsteadOfLeaving() {
      triedToLeave.current = true;
      wait(600, () => void tryToHandIn());
    },
    confirm,
    dialog,
    closeDialog: () => setDialog(null),
    hasTried: attempts > 0,
    showsMissing,
    hideMissing: () => setShowsMissing(false),
    lostPhotoURIs,
  };
}
