import { BottomModal } from '@/kit/modals/BottomModal';
import type { Activity } from '@/model/records/activity';
import { ActivityReschedulerContainer } from './ActivityReschedulerContainer';
import { HomeworkIntendedSituationChangeContainer } from './HomeworkIntendedSituationChangeContainer';

interface ActivitySheetProps {
  visible: boolean;
  /** Stays while the sheet slides out with it. */
  activity: Activity | null;
  onHide(): void;
  /** The sheet has left. */
  onLeft?(): void;
}

// Each opening begins with the activity as it is: the content of a sheet that has left is gone.

export const RescheduleHomeworkModal = ({
  visible,
  activity,
  onHide,
  onLeft,
  showIntendedSituationChangerModal,
}: ActivitySheetProps & { showIntendedSituationChangerModal?(): void }) => (
  <BottomModal onDismissRequest={onHide} onHide={onLeft} visible={visible}>
    {activity && (
      <ActivityReschedulerContainer
        key={activity.id}
        activity={activity}
        onClosePress={onHide}
        showIntendedSituationChangerModal={showIntendedSituationChangerModal}
      />
    )}
  </BottomModal>
);

export const HomeworkIntendedSituationChangeModal = ({ visible, activity, onHide, onLeft }: ActivitySheetProps) => (
  <BottomModal onDismissRequest={onHide} onHide={onLeft} visible={visible}>
    {activity && (
      <HomeworkIntendedSituationChangeContainer key={activity.id} activity={activity} onClosePress={onHide} />
    )}
  </BottomModal>
);
