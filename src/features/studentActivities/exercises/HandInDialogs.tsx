import { getFirstPart } from '@/common/stringUtils';
import type { ActivityType } from '@/model/records/activity';
import { useAppSelector } from '@/store/hooks';
import { ConfirmExamDeliveryModal } from '../dialogs/ConfirmExamDeliveryModal';
import { ConnectionNeededModal } from '../dialogs/ConnectionNeededModal';
import type { useHandIn } from './useHandIn';

/** The dialogs between a press on "Entregar" and the hand-in. */
export function HandInDialogs({
  activityType,
  delivery,
}: {
  activityType: ActivityType;
  delivery: ReturnType<typeof useHandIn>;
}) {
  const { dialog, closeDialog, confirm } = delivery;
  const userName = useAppSelector(({ user }) => getFirstPart(user.name));
  return (
    <>
      <ConfirmExamDeliveryModal
        onClose={closeDialog}
        onConfirm={confirm}
        userName={userName}
        visible={dialog === 'confirm exam'}
      />
      <ConnectionNeededModal
        activityMoment="delivery"
        activityType={activityType}
        closeModal={closeDialog}
        refresh={confirm}
        visible={dialog === 'no connection'}
      />
    </>
  );
}
