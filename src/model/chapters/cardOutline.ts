import { lruMemoize } from 'reselect';
import type { Chapter } from '@/model/models/Chapter';
import type { ContentCard } from '@/model/models/ContentCard';
import { isTextCell } from './cells';

interface Heading {
  cardIndex: number;
  cardId: string;
  /** This and the two below are null for a card without a heading. */
  boxId: string | null;
  /** HTML. */
  text: string | null | undefined;
  type: string | null;
}

export interface CardSection extends Heading {
  subSections: Heading[];
}

export interface ChapterSections {
  title: string;
  sections: CardSection[];
}

/**
 * One section for each card, named by the card's first heading of `sectionType`. Headings of `subSectionType` are below
 * it. Remembers its last call: always pass the same list of types, or the outline is built again.
 */
export const buildChapterSections = lruMemoize(
  (chapter: Chapter, [sectionType, subSectionType]: readonly string[]): ChapterSections => ({
    title: chapter.title,
    sections: chapter.cards.map((card, cardIndex) => {
      const headings = getHeadings(card, cardIndex);
      const section = headings.find(({ type }) => type === sectionType);
      return {
        ...(section ?? { cardIndex, cardId: card.id, boxId: null, text: null, type: null }),
        subSections: headings.filter(({ type }) => type === subSectionType),
      };
    }),
  }),
);

function getHeadings(card: ContentCard, cardIndex: number): Heading[] {
  return card.boxes.flatMap((box) =>
    box.cells
      .filter(isTextCell)
      .map(({ content, type }) => ({ cardIndex, cardId: card.id, boxId: box.id, text: content, type })),
  );
}

/** The first card has no `previousCardTitle`, and the last has no `nextCardTitle`. */
export function getTitleFromAdjacentCards(chapter: Chapter, sectionCellTypes: readonly string[], cardIndex: number) {
  const { sections } = buildChapterSections(chapter, sectionCellTypes);
  const titleOf = (section?: CardSection) => section && (section.text || 'Sem título');
  return { previousCardTitle: titleOf(sections[cardIndex - 1]), nextCardTitle: titleOf(sections[cardIndex + 1]) };
}
