import { throttle } from 'es-toolkit';
import { cutLines, joinTexts, toBareText, toPlainText } from '@/model/writes/joinTexts';
import type { GetState } from '@/store/deferredActions';

export interface TypedTextField {
  /** Names what the text belongs to: a question or a highlight, and for a teacher's comment the student, too. */
  place: string;
  /** What the store holds there. */
  storedText: string | null;
  /** Puts the text into the store. */
  onStore(text: string): void;
  /** The editing has ended, and its text is stored. The text is null when there never was one. */
  onEnd?(text: string | null, isChanged: boolean): void;
}

/** What is being written, by whom and where. */
export interface Draft {
  owner: string;
  place: string;
  text: string | null;
  /** How many letters a newly loaded text has just added to the draft: the cursor moves by as many. Else absent. */
  growth?: number;
}

/** In ms: how often a text is stored while somebody writes. */
const pace = 500;

/** Follows one field while somebody writes in it. `show` gets each new draft, and null when the editing ends. */
export function createWriting(field: TypedTextField, getState: GetState, show: (draft: Draft | null) => void) {
  let draft: Draft | null = null;
  let textBefore: string | null = null;
  /** The text that the field has last stored, or taken from the store. Any other text in the store was loaded later. */
  let known: string | null = null;

  const getMember = () => getState().user.membershipId ?? '';

  function change(to: Draft | null) {
    draft = to;
    show(to);
  }

  /** The store keeps a text under whoever is signed in: that must still be its writer. */
  function store() {
    if (!draft || draft.owner !== getMember() || (draft.text || null) === (field.storedText || null)) return;
    known = draft.text;
    field.onStore(draft.text ?? '');
  }
  const storeAtPace = throttle(store, pace);

  function start() {
    if (draft) return;
    textBefore = known = field.storedText;
    change({ owner: getMember(), place: field.place, text: textBefore });
  }

  /** Takes over a newly loaded text. It replaces an unchanged draft, and is put above a draft with changes. */
  function take(arrived: string | null) {
    if (!draft || toPlainText(arrived) === toPlainText(known)) return;
    const before = draft.text ?? '';
    const isTouched = draft.text !== textBefore;
    const text = isTouched ? putAbove(arrived ?? '', known ?? '', before) : arrived;
    if (!isTouched) textBefore = arrived;
    known = arrived;
    change({ ...draft, text, growth: (text ?? '').length - before.length });
  }

  return {
    /** Takes the field as it is drawn now, with a text that may be newly loaded. */
    follow(drawn: TypedTextField) {
      const hasArrived = drawn.storedText !== field.storedText;
      field = drawn;
      if (hasArrived) take(drawn.storedText);
    },
    start,
    store,
    isEditing: () => draft !== null,
    type(text: string) {
      start();
      if (draft) change({ ...draft, text, growth: undefined });
      storeAtPace();
    },
    end() {
      const ended = draft;
      if (!ended) return;
      storeAtPace.cancel();
      store();
      change(null);
      if (ended.owner === getMember()) field.onEnd?.(ended.text, ended.text !== textBefore);
    },
  };
}

/** Puts `arrived` above `written`. If `arrived` ends with what was `stored`, only its other lines are put there. */
function putAbove(arrived: string, stored: string, written: string): string {
  if (toBareText(arrived) === toBareText(stored)) return written;
  const above = cutLines(toPlainText(arrived), toPlainText(stored));
  return above === null ? joinTexts(arrived, written) : above + written;
}
