import { lruMemoize } from 'reselect';
import type { Chapter } from '@/model/models/Chapter';
import type { ContentBox } from '@/model/models/ContentBox';
import type { ContentCard } from '@/model/models/ContentCard';
import type { ExerciseV2 } from '@/model/models/ExerciseV2';
import type { Cell } from '@/model/records/chapter';
import { getCellTitle } from './cells';
import { countExercisesInContent, getExerciseIdsInContent } from './exercisesInContent';
import type { chapterSectionSpecialTypes } from './specialContents';
import { THINKING_ROUTINES } from './thinkingRoutines';

/** The contents that have entries of their own in a chapter's outline. */
export type SpecialContentTypes = typeof chapterSectionSpecialTypes;

export interface SpecialContentItem {
  /** Index of the card that holds it. */
  index: number;
  title: string;
  type: string;
  amountOfExercises?: number;
  /** Id of the box, cell or exercise. */
  contentId?: string;
}

export interface SectionItem {
  /**
   * Pages of a type in `specialTypes` always have this and `exerciseIds`, others only with
   * `shouldGetExerciseIdsInEachCard`.
   */
  amountOfExercises?: number;
  exerciseIds?: string[];
  index: number;
  secondLevelSectionItems: SpecialContentItem[];
  title: ContentCard['title'];
  type: ContentCard['type'];
}

export interface DivisionSection {
  title: string | null | undefined;
  startingIndex: number;
  lastIndex: number;
  isLearningExpectation: boolean;
  /** From 1; null for a section that is no learning expectation. */
  learningExpectationNumber: number | null;
  isMission: boolean;
  missionLearningExpectations: unknown[];
  missionNumber: number | null;
  sectionItems: SectionItem[];
}

export interface ChapterSectionsV2 {
  title: string;
  sections: DivisionSection[];
}

/** Whether the chapter is of the newer format, with divisions. Others have the older cover. */
export function chapterSupports2020Features(chapter: Chapter | null | undefined) {
  return Boolean(chapter && getDivisionsWithCards(chapter).length > 0);
}

/** Remembers its last call: always pass the same object as `specialTypes`, or the outline is built again. */
export const buildChapterSectionsV2 = lruMemoize(
  (chapter: Chapter, specialTypes: SpecialContentTypes, shouldGetExerciseIdsInEachCard = false): ChapterSectionsV2 => {
    const items = chapter.cards.map((card, index) =>
      toSectionItem(chapter, card, index, specialTypes, shouldGetExerciseIdsInEachCard),
    );
    const starts = getSectionStarts(chapter);
    return {
      title: chapter.title,
      sections: starts.map((section, position) => {
        const lastIndex = (starts[position + 1]?.startingIndex ?? items.length) - 1;
        return { ...section, lastIndex, sectionItems: items.slice(section.startingIndex, lastIndex + 1) };
      }),
    };
  },
);

function getDivisionsWithCards({ cardDivisions, cards }: Chapter) {
  return cardDivisions.filter(({ startingIndex }) => startingIndex < cards.length);
}

function getSectionStarts(chapter: Chapter): Omit<DivisionSection, 'lastIndex' | 'sectionItems'>[] {
  let learningExpectations = 0;
  let missions = 0;
  const sections = getDivisionsWithCards(chapter).map((division) => ({
    title: division.title,
    startingIndex: division.startingIndex,
    isLearningExpectation: division.isLearningExpectation,
    learningExpectationNumber: division.isLearningExpectation ? ++learningExpectations : null,
    isMission: Boolean(division.isMission),
    missionLearningExpectations: division.missionLearningExpectations,
    missionNumber: division.isMission ? ++missions : null,
  }));
  if (sections[0]?.startingIndex === 0) return sections;
  const untitled = {
    title: null,
    startingIndex: 0,
    isLearningExpectation: false,
    learningExpectationNumber: null,
    isMission: false,
    missionLearningExpectations: [],
    missionNumber: null,
  };
  return [untitled, ...sections];
}

function toSectionItem(
  chapter: Chapter,
  card: ContentCard,
  index: number,
  specialTypes: SpecialContentTypes,
  withExerciseIds: boolean,
): SectionItem {
  const hasExerciseIds = withExerciseIds || specialTypes.cards.includes(card.type ?? '');
  const exerciseIds = hasExerciseIds ? getExerciseIdsInContent(card) : undefined;
  const items = card.boxes.flatMap((box) => getItemsOfBox(box, index, specialTypes));
  const amountOfBonusExercises = chapter.exclusiveExercises.length;
  const isLast = index === chapter.cards.length - 1;
  if (isLast && amountOfBonusExercises > 0 && specialTypes.other.includes('bonus_exercise')) {
    items.push({ index, type: 'bonus_exercise', title: '', amountOfExercises: amountOfBonusExercises });
  }
  return {
    amountOfExercises: exerciseIds?.length,
    exerciseIds,
    index,
    secondLevelSectionItems: items,
    title: card.title,
    type: card.type,
  };
}

/** The cells of a special box have no entries of their own. */
function getItemsOfBox(box: ContentBox, index: number, specialTypes: SpecialContentTypes): SpecialContentItem[] {
  if (specialTypes.boxes.includes(box.type)) return [toItem(box, index, box.title ?? '')];
  return box.cells.flatMap((cell) => getItemsOfCell(cell, index, specialTypes));
}

function getItemsOfCell(cell: Cell, index: number, specialTypes: SpecialContentTypes): SpecialContentItem[] {
  const inExercise =
    cell.type === 'ExerciseCell' && cell.exercise ? getItemsOfExercise(cell.exercise, index, specialTypes) : [];
  const own = specialTypes.cells.includes(cell.type) ? [toItem(cell, index, getCellTitle(cell))] : [];
  return [...inExercise, ...own];
}

function getItemsOfExercise(exercise: ExerciseV2, index: number, specialTypes: SpecialContentTypes) {
  const { context, id, questions, thinkingRoutine } = exercise;
  const cells = [...context, ...questions.flatMap(({ wording }) => wording)];
  const items = cells.flatMap((cell) => getItemsOfCell(cell, index, specialTypes));
  if (!thinkingRoutine || !specialTypes.other.includes('thinking_routine')) return items;
  const title = THINKING_ROUTINES[thinkingRoutine]?.label ?? '';
  return [{ index, title, type: 'thinking_routine', contentId: id }, ...items];
}

function toItem(content: ContentBox | Cell, index: number, title: string): SpecialContentItem {
  const amountOfExercises = countExercisesInContent(content);
  return { index, title, type: content.type, amountOfExercises, contentId: content.id };
}
