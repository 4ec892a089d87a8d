import { useEffect, useEffectEvent } from 'react';
import { logError } from '@/common/reports/log';
import { colors } from '@/common/styles/colors';
import { isChromebook } from '@/common/styles/screenUtils';
import { fetchResources } from '@/data/resources/fetchResources';
import { getBnccSkillsResourceSelector } from '@/data/selectors/bnccSkills';
import type { Chapter } from '@/model/models/Chapter';
import { useAppDispatch, useAppSelector, useGetState } from '@/store/hooks';
import { triggerNotification } from '@/store/notifications/notification';
import { BnccSkillsBottomListModalContainer, BnccSkillsListModalContainer } from '@/ui/chapters/skills/bnccSkillModals';
import { BottomListModal, ListModal } from '@/ui/chapters/skills/listModals';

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

/**
 * A list that fails to come would open by itself once it does, over whatever is on screen by then. It is asked for again,
 * for the next press.
 */
function useGiveUp({ chapter, open, onClose }: CoverListsProps) {
  const dispatch = useAppDispatch();
  const getState = useGetState();
  const skills = useAppSelector(getBnccSkillsResourceSelector(chapter.id, chapter.bnccSkillIds));
  const hasFailed = skills.status === 'transient_error' || skills.status === 'permanent_error';
  const isInVain = open === 'skills' && hasFailed;
  const giveUp = useEffectEvent(() => {
    onClose();
    dispatch(triggerNotification('Erro ao atualizar os dados.', 'error'));
    fetchResources([skills], dispatch, getState().user, { force: true }).catch(logError);
  });
  useEffect(() => {
    if (isInVain) giveUp();
  }, [isInVain]);
}
