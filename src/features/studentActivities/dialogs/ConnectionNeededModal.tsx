import { NoConnectionMessage } from '@/kit/feedback/NoConnectionMessage';
import { getActivityArticleAndPronoun, getActivityTypeDisplayName } from '@/model/activities/kinds';
import type { ActivityType } from '@/model/records/activity';
import { ActivityModal, type SheetProps } from './ActivityModal';

interface ConnectionNeededModalProps extends SheetProps {
  activityMoment: keyof typeof verbs;
  activityType?: ActivityType;
  closeModal(): void;
  /** Tries again. */
  refresh(): void;
}

const verbs = { start: 'começar', delivery: 'entregar' };

/** Says that without a connection an exam can't begin, and no activity can be handed in. */
export const ConnectionNeededModal = ({
  activityMoment,
  activityType,
  closeModal,
  refresh,
  ...sheet
}: ConnectionNeededModalProps) => {
  const activity = `${getActivityArticleAndPronoun(activityType).article} ${getActivityTypeDisplayName(activityType)}`;
  return (
    <ActivityModal
      {...sheet}
      closeModal={closeModal}
      title={`Não é possível ${verbs[activityMoment]} ${activity} sem conexão com a internet`}
    >
      <NoConnectionMessage
        adviceText="Tente reestabelecer sua conexão com a internet. Caso necessário, peça ajuda a um/uma responsável."
        closeModal={closeModal}
        refresh={refresh}
      />
    </ActivityModal>
  );
};
