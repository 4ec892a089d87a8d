import { colors } from '@/common/styles/colors';
import type { Chapter } from '@/model/models/Chapter';
import { BnccSkillsBottomListModalContainer } from '@/ui/chapters/bnccSkillModals';
import { BottomListModal } from '@/ui/chapters/listModals';

export type CoverListName = 'topics' | 'skills';

interface CoverListsProps {
  chapter: Chapter;
  open: CoverListName | null;
  onClose(): void;
}

/** What a chapter is about, in full. */
export const CoverLists = ({ chapter, open, onClose }: CoverListsProps) => (
  <>
    <BottomListModal
      isVisible={open === 'topics'}
      items={chapter.termsAndConcepts}
      onClose={onClose}
      title="Principais tópicos"
      titleColor={colors.BLUE_TWO}
    />
    <BnccSkillsBottomListModalContainer
      bnccSkillIds={chapter.bnccSkillIds}
      chapterId={chapter.id}
      isVisible={open === 'skills'}
      onClose={onClose}
      title="Habilidades BNCC"
      titleColor={colors.DARK_PINK}
    />
  </>
);
