import { throttle } from 'es-toolkit';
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
}

/** In ms. */
const pace = 500;

/** What happens to one field while somebody writes in it. Only the draft is drawn. */
export function createWriting(field: TypedTextField, getState: GetState, show: (draft: Draft | null) => void) {
  let draft: Draft | null = null;
  let textBefore: string | null = null;

  const getMember = () => getState().user.membershipId ?? '';

  function change(to: Draft | null) {
    draft = to;
    show(to);
  }

  /** The store keeps a text under whoever is signed in: that must still be its writer. */
  function store() {
    if (!draft || draft.owner !== getMember() || (draft.text || null) === (field.storedText || null)) return;
    field.onStore(draft.text ?? '');
  }
  const storeAtPace = throttle(store, pace);

  function start() {
    if (draft) return;
    textBefore = field.storedText;
    change({ owner: getMember(), place: field.place, text: textBefore });
  }

  return {
    /** The field as it was drawn last. */
    follow(drawn: TypedTextField) {
      field = drawn;
    },
    start,
    store,
    isEditing: () => draft !== null,
    type(text: string) {
      start();
      if (draft) change({ ...draft, text });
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
