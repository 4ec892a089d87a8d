import { useEffect, useEffectEvent } from 'react';
import { colors } from '@/common/styles/colors';
import { isChromebook } from '@/common/styles/screenUtils';
import { getBnccSkillsResourceSelector } from '@/data/selectors/bnccSkills';
import type { Chapter } from '@/model/models/Chapter';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { triggerNotification } from '@/store/notifications/notification';
import { BnccSkillsBottomListModalContainer, BnccSkillsListModalContainer } from '@/ui/chapters/bnccSkillModals';
import { BottomListModal, ListModal } from '@/ui/chapters/listModals';

export type CoverListName = 'topics' | 'skills';

interface CoverListsProps {
  chapter: Chapter;
  open: CoverListName | null;
  onClose(): void;
}

/** What a chapter is about, in full. */
export function CoverLists({ chapter, open, onClose }: CoverListsProps) {
  useGiveUp({ chapter, open, onClose });
  const Topics = isChromebook() ? ListModal : BottomListModal;
  const Skills = isChromebook() ? BnccSkillsListModalContainer : BnccSkillsBottomListModalContainer;
  return (
    <>
      <Topics
        isVisible={open === 'topics'}
        items={chapter.termsAndConcepts}
        onClose={onClose}
        title="Principais tópicos"
        titleColor={colors.BLUE_TWO}
      />
      <Skills
        bnccSkillIds={chapter.bnccSkillIds}
        chapterId={chapter.id}
        isVisible={open === 'skills'}
        onClose={onClose}
        title="Habilidades BNCC"
        titleColor={colors.DARK_PINK}
      />
    </>
  );
}

/** A list that fails to come would open by itself once it does, over whatever is on screen by then. */
function useGiveUp({ chapter, open, onClose }: CoverListsProps) {
  const dispatch = useAppDispatch();
  const { status } = useAppSelector(getBnccSkillsResourceSelector(chapter.id, chapter.bnccSkillIds));
  const isInVain = open === 'skills' && (status === 'transient_error' || status === 'permanent_error');
  const giveUp = useEffectEvent(() => {
    onClose();
    dispatch(triggerNotification('Erro ao atualizar os dados.', 'error'));
  });
  useEffect(() => {
    if (isInVain) giveUp();
  }, [isInVain]);
}
