/*
 * Fetches the ratings and highlights that the user can see. Ratings are brought up to date in
 * steps: `getRatings` takes those already held, asks for later changes and merges the two.
 * Highlights are fetched whole, by interval or by syllabus, and both resources send their request
 * through `highlightsSyncRequestQueue`. `getHighlightsOfInterval` does not enter that queue by
 * itself, so whoever calls it directly goes past it.
 */
import { groupBy, keyBy, mapValues } from 'es-toolkit';
import { platformUrl } from '@/common/addresses';
import { keyById } from '@/common/keyById';
import { path, query } from '@/data/network/address';
import { highlightsSyncRequestQueue } from '@/data/network/requestQueue';
import { chapterHighlightAdapter } from '@/model/adapters/chapterHighlightAdapter';
import { ratingsAdapter } from '@/model/adapters/ratingsAdapter';
import { fields, listOf, optional, text } from '@/model/adapters/readers';
import type { User } from '@/model/models/User';
import type { Rating } from '@/model/records/materials';
import type { SyllabusInterval } from '@/model/records/syllabus';
import type { ResourceConfigs } from '../Resource';
import type { DataOf } from '../state/resourceTable';
import { xhrGetter } from '../xhrGetter';
import { intervalQuery } from './intervalQuery';
import { hour } from './maxAges';

type Ratings = DataOf<'ratingsResource'>;

/** Newer versions of the app may have other kinds of ratings, which this one cannot show. */
const isKnownRating = (json: unknown) =>
  ['solution_rating', 'video_rating'].includes(fields(json)('type', optional(text)) ?? '');

/** Brings the held ratings up to date: only those that changed after the latest of them are fetched. */
function getRatings(user: User, held: Ratings = {}): Promise<Ratings> {
  // The held record is nested by type and then by key. It is flattened here and nested again at
  // the end.
  const heldRatings = Object.values(held).flatMap((byKey) => Object.values(byKey));
  // The times are compared as text, which gives their order only while all have one format.
  // Ratings without `updatedAt` are passed over.
  const latestUpdate = heldRatings.reduce((latest, { updatedAt }) => {
    return updatedAt && updatedAt > latest ? updatedAt : latest;
  }, '');
  const getChanges = xhrGetter({
    url: () => `${platformUrl}/binary-ratings/for-me${query({ last_updated_at: latestUpdate })}`,
    // A known rating becomes a list of one and an unknown one an empty list, which `flat` drops.
    // Unknown kinds thus never reach the adapter.
    transform: (reply): Rating[] =>
      listOf((json) => (isKnownRating(json) ? [ratingsAdapter.singleFromRemote(json)] : []))(reply).flat(),
  });
  // The order matters: `keyBy` keeps the last rating of each key, so a changed one replaces the
  // held one. Held ratings that are not in the reply stay.
  return getChanges(user, {}).then((changed) =>
    mapValues(
      groupBy([...heldRatings, ...changed], ({ type }) => type),
      (ratings) => keyBy(ratings, ({ key }) => key),
    ),
  );
}

const readHighlights = (reply: unknown, { syllabusInterval }: { syllabusInterval: SyllabusInterval }, user: User) =>
  keyById(listOf((json) => chapterHighlightAdapter.fromRemote(json, syllabusInterval, user))(reply));

export const getHighlightsOfInterval = xhrGetter({
  url: ({ syllabusInterval }: { syllabusInterval: SyllabusInterval }) =>
    `${platformUrl}/highlights/all-i-have-access${query(intervalQuery(syllabusInterval))}`,
  transform: readHighlights,
});

/**
 * The address needs just the syllabus, but `readHighlights` hands the interval to the adapter, so
 * the params must have both.
 */
const getHighlightsOfSyllabus = xhrGetter({
  url: ({ syllabusId }: { syllabusId: string; syllabusInterval: SyllabusInterval }) =>
    platformUrl + path`/highlights-by-syllabus-id/${syllabusId}`,
  transform: readHighlights,
});

export const reading = {
  ratingsResource: {
    maxAge: hour,
    // Before the first fetch `data` is undefined, and `getRatings` starts from an empty record.
    getter: (user, _params, _dependencies, { data }) => getRatings(user, data as Ratings | undefined),
  },
  chapterHighlightsResource: {
    maxAge: hour,
    getter: (user, params) => highlightsSyncRequestQueue(() => getHighlightsOfInterval(user, params)),
  },
  chapterHighlightsResourceBySyllabus: {
    maxAge: hour,
    getter: (user, params) => highlightsSyncRequestQueue(() => getHighlightsOfSyllabus(user, params)),
  },
} satisfies ResourceConfigs;
