import { isEqual, mapValues } from 'es-toolkit';
import { changeEntries, changeEntry, filterEntries, reuseEqual } from '@/common/changes';
import { invariant } from '@/common/invariant';
import { isResourceAction, resourceReducer } from '@/data/resources/state/resourceReducer';
import { changeData, makeStale, type ResourceState } from '@/data/resources/state/resourceState';
import type { ParamsOf } from '@/data/resources/state/resourceTable';
import { endDraft } from '@/model/highlights/endDraft';
import { isMyHighlight } from '@/model/highlights/isMyHighlight';
import { ChapterHighlight } from '@/model/models/ChapterHighlight';
import type { HighlightSyncStatus } from '@/model/records/highlight';
import {
  changeWithBefore,
  isOvertaken,
  type Prints,
  printOf,
  traceAccepted,
  traceOver,
  traceSent,
  writeOver,
} from '@/model/writes/trace';
import type { ActionOf, AppAction } from '../actionTable';
import { byInterval } from '../payloads';

type Highlights = Record<string, ChapterHighlight>;
type HighlightResources = Record<string, ResourceState<Highlights>>;

/** A highlight that is made before any fetch shows at once, and the first fetch still runs. */
const beforeFetch: ResourceState<Highlights> = {
  status: 'success',
  data: {},
  lastUpdated: new Date(0).toISOString(),
};

const reduceHighlights =
  <N extends 'chapterHighlightsResource' | 'chapterHighlightsResourceBySyllabus'>(
    name: N,
    keyOf: (params: ParamsOf<N>) => string,
    keyOfNew: (action: ActionOf<'CREATE_CHAPTER_HIGHLIGHT'>) => string,
  ) =>
  (state: HighlightResources = {}, action: AppAction): HighlightResources => {
    switch (action.type) {
      case 'CREATE_CHAPTER_HIGHLIGHT':
        return changeEntry(state, keyOfNew(action), (resource = beforeFetch) =>
          changeData(resource, (highlights) => ({ ...highlights, [action.highlightId]: create(action) })),
        );
      case 'UPDATE_HIGHLIGHT':
      case 'DELETE_CHAPTER_HIGHLIGHT':
        return changeHeld(state, action, (held) => write(held, action));
      case 'HIGHLIGHT_SENT':
      case 'HIGHLIGHT_ACCEPTED':
      case 'CREATE_CHAPTER_HIGHLIGHT_REMOTE':
      case 'UPDATE_HIGHLIGHT_REMOTE':
        return changeHeld(state, action, (held) => changeWithBefore(held, (one) => follow(one, action)));
      case 'DELETE_CHAPTER_HIGHLIGHT_REMOTE':
        return changeHeld(state, action, () => undefined);
      case 'USER_ACTIVE_ROLE_SWITCH':
        return changeEntries(state, makeStale);
      case 'HIGHLIGHTS_FOUND':
        return changeEntries(state, (resource) =>
          changeData(resource, (highlights) => compare(highlights, action.highlights, action.quietIds)),
        );
      default:
        if (!isResourceAction(name, action)) return state;
        return changeEntry(state, keyOf(action.params), (resource = beforeFetch) => {
          const next = resourceReducer(name, resource, action);
          // The highlights stay while a fetch runs or fails.
          const data = isFetched(action) ? merge(state, resource.data, action) : (next.data ?? resource.data);
          return next === resource && data === resource.data ? resource : { ...next, data };
        });
    }
  };

const create = ({ highlightId, anchor, at, ...fields }: ActionOf<'CREATE_CHAPTER_HIGHLIGHT'>) =>
  new ChapterHighlight({
    ...fields,
    id: highlightId,
    anchors: anchor ? [anchor] : [],
    trace: traceOver(undefined, printOfHighlight, at),
    syncStatus: { needsCreate: true, needsComment: false, needsDelete: false },
  });

/** Of what a person can change. */
const printOfHighlight = ({ color, comment, hashtags, shared }: Partial<ChapterHighlight>) =>
  printOf([color, comment, hashtags, shared]);
const prints: Prints<ChapterHighlight> = { print: printOfHighlight, printContent: printOfHighlight };

/** In each list that has it. */
const changeHeld = (
  state: HighlightResources,
  { highlightId }: { highlightId: string },
  change: (held: ChapterHighlight) => ChapterHighlight | undefined,
) =>
  changeEntries(state, (resource) =>
    changeData(resource, (highlights) => changeEntry(highlights, highlightId, (held) => held && change(held))),
  );

const mark = (held: ChapterHighlight, syncStatus: HighlightSyncStatus, fields: Partial<ChapterHighlight> = {}) =>
  new ChapterHighlight({ ...held, ...fields, syncStatus: { ...held.syncStatus, ...syncStatus } });

/** What a person changes. */
function write(
  held: ChapterHighlight,
  action: ActionOf<'UPDATE_HIGHLIGHT' | 'DELETE_CHAPTER_HIGHLIGHT'>,
): ChapterHighlight | undefined {
  if (action.type === 'DELETE_CHAPTER_HIGHLIGHT') {
    const trace = traceOver(held, printOfHighlight, action.at);
    return mark(held, { needsCreate: false, needsComment: false, needsDelete: true, isDraft: false }, { trace });
  }
  const { at, color, comment, hashtags, shared, isDraft = false } = action;
  const syncStatus = { ...(!held.syncStatus.needsCreate && { needsComment: true }), isDraft };
  const next = writeOver(held, mark(held, syncStatus, { color, comment, hashtags, shared }), prints, at);
  return next && !isDraft ? endDraft(next) : (next ?? undefined);
}

/** What becomes of a highlight on its way to the school. */
function follow(
  held: ChapterHighlight,
  action: ActionOf<
    'HIGHLIGHT_SENT' | 'HIGHLIGHT_ACCEPTED' | 'CREATE_CHAPTER_HIGHLIGHT_REMOTE' | 'UPDATE_HIGHLIGHT_REMOTE'
  >,
): ChapterHighlight {
  switch (action.type) {
    case 'HIGHLIGHT_SENT':
      return mark(held, {}, { trace: traceSent(held, printOfHighlight(held)) });
    case 'HIGHLIGHT_ACCEPTED':
      return mark(held, {}, { trace: traceAccepted(held) });
    case 'CREATE_CHAPTER_HIGHLIGHT_REMOTE':
      if (isEqual(held, action.originalHighlight)) return mark(held, { needsCreate: false }, { trace: undefined });
      // It was changed while its creation was under way: the changes are sent next.
      return held.syncStatus.needsCreate ? mark(held, { needsCreate: false, needsComment: true }) : held;
    case 'UPDATE_HIGHLIGHT_REMOTE':
      return isEqual(held, action.originalHighlight) ? mark(held, { needsComment: false }, { trace: undefined }) : held;
  }
}

type ActionOfFetch = Extract<
  AppAction,
  { type: 'CHAPTERHIGHLIGHTSRESOURCE_FETCH_SUCCESS' | 'CHAPTERHIGHLIGHTSRESOURCEBYSYLLABUS_FETCH_SUCCESS' }
>;

const isFetched = (action: { type: string }): action is ActionOfFetch => action.type.endsWith('_FETCH_SUCCESS');

/**
 * What waits to be sent covers what was fetched, also where it was written in another list. Of what the service does not
 * have, changes are dropped; a deletion stays, since a late request may yet create what it deletes.
 */
function merge(lists: HighlightResources, held: Highlights = {}, { data, user }: ActionOfFetch): Highlights {
  const unsent = Object.values(lists).map((list) => filterEntries(list.data ?? {}, isUnsent));
  const waiting = filterEntries<ChapterHighlight>(
    Object.assign({}, ...unsent),
    (highlight, id) =>
      isMyHighlight(highlight, { membershipId: user?.membershipId ?? '' }) &&
      (id in data ? !isReplaced(highlight, data[id]) : id in held && !highlight.syncStatus.needsComment),
  );
  return reuseEqual(held, { ...mapValues(data, asFound), ...waiting });
}

const asFound = (highlight: ChapterHighlight) =>
  new ChapterHighlight({ ...highlight, syncStatus: { needsCreate: false, needsComment: false, needsDelete: false } });

/** Another device has changed it since it was changed here. */
const isReplaced = (held: ChapterHighlight, found?: ChapterHighlight) =>
  Boolean(found && isOvertaken(held, printOfHighlight(found), found.updatedAt));

/** Settles what waits where the school shows it already, or something newer. */
function compare(held: Highlights, found: Highlights, quietIds: string[]): Highlights {
  const compareOne = (highlight: ChapterHighlight): ChapterHighlight | undefined => {
    if (!isUnsent(highlight)) return highlight;
    const theirs = found[highlight.id];
    const canSettle = highlight.trace?.sent && quietIds.includes(highlight.id);
    if (!theirs) return canSettle && highlight.syncStatus.needsDelete ? undefined : highlight;
    const isSame = !highlight.syncStatus.needsDelete && printOfHighlight(theirs) === printOfHighlight(highlight);
    return (canSettle && isSame) || isReplaced(highlight, theirs) ? asFound(theirs) : highlight;
  };
  return Object.keys(held).reduce((next, id) => changeEntry(next, id, (one) => one && compareOne(one)), held);
}

export const isUnsent = ({ syncStatus: { needsCreate, needsComment, needsDelete } }: ChapterHighlight) =>
  Boolean(needsCreate || needsComment || needsDelete);

/** The highlights that the service does not have as they are here; the others are fetched again. */
export function keepUnsentHighlights(state: HighlightResources = {}): HighlightResources {
  const unsent = mapValues(state, ({ data = {} }) => ({
    ...beforeFetch,
    data: mapValues(filterEntries(data, isUnsent), endDraft),
  }));
  return filterEntries(unsent, ({ data }) => Object.keys(data).length > 0);
}

/** What is there already is newer. */
export const joinHighlights = (present: HighlightResources, setAside: HighlightResources): HighlightResources => ({
  ...present,
  ...mapValues(setAside, ({ data }, interval) => {
    const resource = present[interval] ?? beforeFetch;
    return { ...resource, data: { ...data, ...resource.data } };
  }),
});

export const highlightSlices = {
  /** A second view of the same highlights, as the service has them. */
  chapterHighlightsResourceBySyllabus: reduceHighlights(
    'chapterHighlightsResourceBySyllabus',
    ({ syllabusId }) => syllabusId,
    ({ syllabusId }) => {
      invariant(syllabusId, 'Syllabus id must be provided for chapterHighlightsResourceBySyllabus');
      return syllabusId;
    },
  ),
  /** What is sent to the service, and saved on the device. */
  chapterHighlightsResourceBySyllabusInterval: reduceHighlights('chapterHighlightsResource', byInterval, byInterval),
};
