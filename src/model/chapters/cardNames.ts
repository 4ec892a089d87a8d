import { stripHtmlTags } from '@/common/htmlUtils';
import type { ContentCard } from '@/model/models/ContentCard';

const cardNames: Readonly<Record<string, string>> = {
  practice: 'Pratique',
  to_start_and_think_about: 'Para começar e refletir',
  scientist_viewpoint: 'Olhar de cientista',
  what_to_do: 'Como você resolveria?',
  resume_initial_problem: 'Retomando a situação inicial',
  chapter_summary: 'Neste capítulo, estudamos...',
  abstract: 'Resumo',
};

export const specialCardNames: readonly string[] = Object.values(cardNames);

/** Only for the card types in `cardNames`. */
export function getCardName(cardType: string) {
  const name = cardNames[cardType];
  if (!name) throw new Error(`${cardType} card name not implemented`);
  return name;
}

/** Keyed by card type: the words with which the titles of such cards begin. */
export const titlePrefix: Readonly<Record<string, string>> = { practice: getCardName('practice') };

export function generateCardTitle({ title, type }: Pick<ContentCard, 'title' | 'type'>) {
  if (title && type) {
    const prefix = titlePrefix[type];
    return `${prefix ? `${prefix}: ` : ''}${stripHtmlTags(title)}`;
  }
  return !title && type === 'practice' ? 'Para praticar' : title;
}
