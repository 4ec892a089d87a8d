import { type ReactNode, useState } from 'react';
import { forgetMyActivity, refreshMyActivity } from '@/actions/activities/myActivities';
import { getFirstPart } from '@/common/stringUtils';
import { getListedActivities } from '@/data/selectors/myExams';
import { EscapablePermanentErrorComponent } from '@/kit/feedback/errorViews';
import type { ScreenNavigator } from '@/kit/navigation';
import { getDeliveryEventsByActivityType } from '@/model/activities/eventProperties';
import { getActivityArticleAndPronoun, getActivityTypeDisplayName } from '@/model/activities/kinds';
import { isScheduled } from '@/model/activities/lifeCycle';
import type { Activity } from '@/model/records/activity';
import type { JoinedSyllabus } from '@/model/records/syllabus';
import { getSyllabusColor } from '@/model/syllabi/presentation';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { SegmentContextProvider } from '@/ui/syllabi/SegmentContextProvider';
import { MissingActivity } from '../MissingActivity';
import { UnexpectedErrorIndicator } from '../UnexpectedErrorIndicator';
import { useActivityLog } from '../useActivityLog';
import { useStudentActivity } from '../useStudentActivity';
import { ActivityAlreadyDelivered } from './ActivityAlreadyDelivered';
import { ActivityDelivered } from './ActivityDelivered';
import { ActivityNotFoundErrorIndicator } from './ActivityNotFoundErrorIndicator';
import { ConnectionProblemIndicator } from './ConnectionProblemIndicator';
import { DeadlineExpired } from './DeadlineExpired';
import { getOutcomeName, type OutcomeName, outcomeEvents } from './deliveryOutcome';
import { extractErrorInfo, getExtraInfo } from './extractErrorInfo';
import { PhotoNotSent } from './PhotoNotSent';
import { PromptBeforeClosing } from './PromptBeforeClosing';
import { SendingProgress } from './SendingProgress';
import { TryingToDeliverActivity } from './TryingToDeliverActivity';
import { useDelivery } from './useDelivery';

const stillTrying = 'Tente novamente, ou deixe o aplicativo aberto: ele continua tentando.';

interface TryingToDeliverActivitySceneProps {
  activityId: string;
  /** The end of an exam whose time ran out. */
  examExpiredAt?: Date | null;
  navigator: ScreenNavigator;
}

/** Hands an activity in, and shows what came of it. */
export function TryingToDeliverActivityScene(props: TryingToDeliverActivitySceneProps) {
  const { known } = useStudentActivity(props.activityId);
  // Kept from the opening: a list that arrives meanwhile may lack the activity, whose outcome has to show all the same.
  const [{ activity, syllabus }] = useState(known);
  if (activity && syllabus) return <HandInOfActivity {...props} activity={activity} syllabus={syllabus} />;
  return <EscapablePermanentErrorComponent buttonType="close" onEscape={() => props.navigator.dismiss()} />;
}

interface HandInOfActivityProps extends TryingToDeliverActivitySceneProps {
  activity: Activity;
  syllabus: JoinedSyllabus;
}

function HandInOfActivity({ activityId, activity, syllabus, examExpiredAt, navigator }: HandInOfActivityProps) {
  const { type } = activity;
  const color = getSyllabusColor(syllabus);
  const studentName = useAppSelector(({ user }) => getFirstPart(user.name));
  const teacherName = useAppSelector(({ teachers }) => {
    const teacher = activity.authorId && teachers[activity.authorId];
    return teacher ? getFirstPart(teacher.name) : null;
  });
  /** Whether the teacher has moved the start of the activity into the future. */
  const isYetToStart = useAppSelector((state) =>
    getListedActivities(state).some((listed) => listed.id === activityId && isScheduled(listed)),
  );
  const log = useActivityLog({ activity, syllabus, referrer: 'ActivityDelivery' });

  const { outcome, pendingPhotos, deliver } = useDelivery({
    activityId,
    examExpiredAt,
    onOutcome(reached) {
      const [event, Intercom] = outcomeEvents[getOutcomeName(reached)] ?? [];
      if (!event) return;
      const Mixpanel = getDeliveryEventsByActivityType(type)[event];
      if (!Mixpanel) return;
      const error = 'error' in reached ? reached.error : null;
      const withError = ['notFound', 'connectionError', 'unexpectedError'].includes(event);
      log(
        { Mixpanel, Intercom },
        {
          ...(withError && { Error: extractErrorInfo(error) }),
          ...(event === 'unexpectedError' && {
            ExtraInfo: reached.kind === 'photo' ? 'Upload photo error' : getExtraInfo(error),
          }),
        },
      );
    },
  });

  const leave = () => navigator.dismiss();
  const dispatch = useAppDispatch();
  /** Fetches the activity anew: else the lists would go on offering it, though the school accepts no more answers. */
  const leaveRefused = () => {
    void dispatch(refreshMyActivity(activityId));
    leave();
  };
  const leaveDeleted = () => {
    dispatch(forgetMyActivity(activityId));
    leave();
  };
  const { article, demonstrativePronounTermination } = getActivityArticleAndPronoun(type);
  const frame = (content: ReactNode, tryAgainText?: string) => (
    <PromptBeforeClosing
      message={`O prazo acabou! Tem certeza que deseja sair e não enviá-l${article} para o(a) seu(sua) professor(a)? Você não poderá fazer isso mais tarde.`}
      onCloseConfirmed={leave}
      shouldShowPrompt={Boolean(examExpiredAt) && outcome?.kind !== 'photo'}
      title={`Est${demonstrativePronounTermination} ${getActivityTypeDisplayName(type)} ainda não foi enviad${article}!`}
    >
      {(requestClose) => (
        <TryingToDeliverActivity
          color={color}
          disabled={!outcome}
          onBackButtonPress={requestClose}
          onTryAgainPress={deliver}
          tryAgainText={tryAgainText}
        >
          {content}
        </TryingToDeliverActivity>
      )}
    </PromptBeforeClosing>
  );
  const refused = { activityType: type, color, onBackButtonPress: leaveRefused };
  const retry = 'Enviar novamente';
  const unexpected = () => frame(<UnexpectedErrorIndicator activityType={type} />, retry);
  const sending = () => frame(<SendingProgress activityType={type} color={color} pendingPhotos={pendingPhotos} />);
  const views: Record<OutcomeName, () => ReactNode> = {
    'goes on': sending,
    'new questions': sending,
    'no line': () => frame(<ConnectionProblemIndicator activityType={type} />),
    photo: () =>
      frame(
        <PhotoNotSent
          activityId={activityId}
          activityType={type}
          hasExpired={Boolean(examExpiredAt)}
          photoURI={outcome?.kind === 'photo' ? outcome.uri : ''}
        />,
        retry,
      ),
    // Nobody can go back to an exam that has ended.
    failed: () => (examExpiredAt ? frame(<UnexpectedErrorIndicator advice={stillTrying} />, retry) : unexpected()),
    forbidden: () => (isYetToStart ? <MissingActivity activityId={activityId} onLeave={leave} /> : unexpected()),
    elsewhere: unexpected,
    mismatch: unexpected,
    'too late': () => <DeadlineExpired {...refused} />,
    'already delivered': () => <ActivityAlreadyDelivered {...refused} />,
    'not found': () => <ActivityNotFoundErrorIndicator onExitButtonPress={leaveDeleted} />,
    delivered: () => (
      <SegmentContextProvider fromActivityId={{ activityId }}>
        <ActivityDelivered
          activityId={activityId}
          activityType={type}
          photosLeftOut={outcome?.kind === 'delivered' ? outcome.photosLeftOut : []}
          hasExamExpired={Boolean(examExpiredAt)}
          onContinuePress={leave}
          studentName={studentName}
          teacherName={teacherName}
        />
      </SegmentContextProvider>
    ),
  };
  return outcome ? views[getOutcomeName(outcome)]() : sending();
}
