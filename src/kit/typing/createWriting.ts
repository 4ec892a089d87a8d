import { throttle } from 'es-toolkit';
import { cutLines, joinTexts, toPlainText } from '@/model/writes/joinTexts';
import type { GetState } from '@/store/deferredActions';

export interface TypedTextField {
  /** Where the text belongs: its question, and under a teacher's comment its student too. */
  place: string;
  /** What the store holds there. */
  storedText: string | null;
  /** Puts the text into the store. */
  onStore(text: string): void;
  /** The editing has ended, and its text is stored. Null when there never was one. */
  onEnd?(text: string | null, isChanged: boolean): void;
}

/** What is being written, by whom and where. */
export interface Draft {
  owner: string;
  place: string;
  text: string | null;
  /** By so many letters it has grown at its beginning, when something arrived from elsewhere. */
  growth?: number;
}

/** In ms. */
const pace = 500;

/** What happens to one field while somebody writes in it. Only the draft is drawn. */
export function createWriting(field: TypedTextField, getState: GetState, show: (draft: Draft | null) => void) {
  let draft: Draft | null = null;
  let textBefore: string | null = null;
  /** What the store held when the field last told it something, or heard from it. */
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

  /** It takes the place of a text that nobody has touched, and stands above one that somebody is changing. */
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
    /** The field as it was drawn last. */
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

/** What was stored of a text stands at the end of what arrives: the store has joined them by then. */
function putAbove(arrived: string, stored: string, written: string): string {
  const above = cutLines(toPlainText(arrived), toPlainText(stored));
  return above === null ? joinTexts(arrived, written) : above + written;
}
