import { colors } from '@/common/styles/colors';
import { convertToSingleLineText } from '@/model/chapters/convertToSingleLineText';
import type { BnccSkill } from '@/model/records/chapter';
import { BottomListModal, ListModal, type ListModalProps } from './listModals';
import { withBNCCSkills } from './withBNCCSkills';

type DialogProps = Pick<ListModalProps, 'isVisible' | 'onClose'>;

export const BnccSkillsListModal = ({
  bnccSkills,
  isVisible,
  onClose,
}: DialogProps & { bnccSkills: readonly BnccSkill[] }) => (
  <ListModal
    isVisible={isVisible}
    items={bnccSkills.map(convertToSingleLineText)}
    onClose={onClose}
    title="Habilidades BNCC"
    titleColor={colors.DARK_PINK}
  />
);

export const BnccSkillsListModalContainer = withBNCCSkills<DialogProps>(BnccSkillsListModal);

export const BnccSkillsBottomListModalContainer = withBNCCSkills<Omit<ListModalProps, 'items'>>(
  function BnccSkillsBottomListModal({ bnccSkills, ...modal }) {
    return <BottomListModal {...modal} items={bnccSkills.map(convertToSingleLineText)} />;
  },
);
