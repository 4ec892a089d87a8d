import { getFirstPart } from '@/common/stringUtils';
import type { ActivityType } from '@/model/records/activity';
import { useAppSelector } from '@/store/hooks';
import { ActivityExitConfirmationModal } from '../dialogs/ActivityExitConfirmationModal';
import { ConfirmExamDeliveryModal } from '../dialogs/ConfirmExamDeliveryModal';
import { NoConnectionModal } from '../dialogs/NoConnectionModal';
import type { useHandIn } from './useHandIn';

interface HandInDialogsProps {
  activityType: ActivityType;
  delivery: ReturnType<typeof useHandIn>;
  onExitPress(): void;
}

/** What stands between the exercises and the hand-in, or the way out without it. */
export function HandInDialogs({ activityType, delivery, onExitPress }: HandInDialogsProps) {
  const { turn, closeDialog, confirm } = delivery;
  const userName = useAppSelector(({ user }) => getFirstPart(user.name));
  return (
    <>
      <ActivityExitConfirmationModal
        {...turn('leave')}
        activityType={activityType}
        onClose={closeDialog}
        onConfirm={delivery.handInInsteadOfLeaving}
        onExitPress={onExitPress}
      />
      <ConfirmExamDeliveryModal
        {...turn('confirm exam')}
        onClose={closeDialog}
        onConfirm={confirm}
        userName={userName}
      />
      <NoConnectionModal
        {...turn('no connection')}
        activityMoment="delivery"
        activityType={activityType}
        closeModal={closeDialog}
        refresh={confirm}
      />
    </>
  );
}
