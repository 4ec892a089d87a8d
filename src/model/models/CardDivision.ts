/** A section of a chapter: it ends where the next one starts. */
export class CardDivision {
  /** The division is a learning objective. */
  isLearningExpectation: boolean;
  /** Index of the first page, from 0. */
  startingIndex: number;
  /** May hold inline HTML. */
  title?: string | null;
  isMission?: boolean | null;
  missionLearningExpectations: unknown[];
  exerciseIds: string[];

  static load(record: CardDivisionRecord) {
    return new CardDivision(record);
  }

  constructor(record: CardDivisionRecord) {
    this.isLearningExpectation = Boolean(record.isLearningExpectation);
    this.startingIndex = record.startingIndex;
    this.title = record.title;
    this.isMission = record.isMission;
    this.missionLearningExpectations = record.missionLearningExpectations || [];
    this.exerciseIds = record.exerciseIds || [];
  }
}

export type CardDivisionRecord = Pick<CardDivision, 'startingIndex'> & Partial<CardDivision>;
