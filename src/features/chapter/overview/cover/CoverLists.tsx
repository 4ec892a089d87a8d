import { colors } from '@/common/styles/colors';
import { isChromebook } from '@/common/styles/screenUtils';
import type { Chapter } from '@/model/models/Chapter';
import { BnccSkillsBottomListModalContainer, BnccSkillsListModalContainer } from '@/ui/chapters/skills/bnccSkillModals';
import { BottomListModal, ListModal } from '@/ui/chapters/skills/listModals';

export type CoverListName = 'topics' | 'skills';

interface CoverListsProps {
  chapter: Chapter;
  open: CoverListName | null;
  onClose(): void;
}

/** The whole lists of a chapter's topics and skills. `open` names the one that shows. */
export function CoverLists({ chapter, open, onClose }: CoverListsProps) {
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
