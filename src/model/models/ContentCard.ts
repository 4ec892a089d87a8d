/*
 * Builds a page and turns its plain boxes into `ContentBox` instances, so that their methods can
 * be called.
 */
import { ContentBox, type ContentBoxRecord } from './ContentBox';

export interface ContentCardRecord extends Partial<Omit<ContentCard, 'id' | 'boxes'>> {
  id: string;
  boxes?: ContentBoxRecord[] | null;
}

/** One page of a chapter. */
export class ContentCard {
  id: string;
  title?: string | null;
  /** "practice" marks a practice page. */
  type?: string | null;
  boxes: ContentBox[];

  static load(record: ContentCardRecord) {
    return new ContentCard(record);
  }

  constructor(record: ContentCardRecord) {
    this.id = record.id;
    this.title = record.title;
    this.type = record.type;
    // `ContentBox.load` doesn't use `this`, so it can be handed to `map` bare. Null boxes give an
    // empty list.
    this.boxes = (record.boxes || []).map(ContentBox.load);
  }
}
