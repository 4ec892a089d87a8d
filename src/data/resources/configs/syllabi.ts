/*
 * Describes the requests for syllabi and for the school calendar around them, such as intervals,
 * planned weeks and segments of the year. Each entry joins an address with an adapter that reads
 * the reply item by item. Only the suggestions depend on the user, and only the subjects become a
 * record by id instead of a list.
 */
import { platformUrl } from '@/common/addresses';
import { keyById } from '@/common/keyById';
import { query } from '@/data/network/address';
import { listOf } from '@/model/adapters/readers';
import {
  schoolPlannedWeekAdapter,
  schoolYearSegmentAdapter,
  syllabusIntervalAdapter,
} from '@/model/adapters/schoolCalendarAdapters';
import { subjectAdapter } from '@/model/adapters/subjectAdapter';
import { syllabusAdapter } from '@/model/adapters/syllabusAdapter';
import { syllabusSuggestionsAdapter } from '@/model/adapters/syllabusSuggestionsAdapter';
import { defaultContentCollection } from '@/model/chapters/collections';
import type { ResourceConfigs } from '../Resource';
import { xhrGetter } from '../xhrGetter';
import { day, hour } from './maxAges';

export const syllabi = {
  syllabiResource: {
    maxAge: hour,
    getter: xhrGetter({
      // Asks for all years at once, so code that needs one year has to pick its syllabi out of the
      // list.
      url: () => `${platformUrl}/syllabi?year=all`,
      transform: listOf(syllabusAdapter.fromRemote),
    }),
  },
  syllabusIntervalsResource: {
    maxAge: hour,
    getter: xhrGetter({
      url: () => `${platformUrl}/syllabus-intervals`,
      retries: 2,
      transform: listOf(syllabusIntervalAdapter.fromRemote),
    }),
  },
  syllabusSuggestionsResource: {
    maxAge: day,
    getter: xhrGetter({
      // The role decides, not the params: a student asks for the default collection, and for
      // others `query` is given undefined.
      url: (_, user) =>
        `${platformUrl}/syllabus_suggestions/v3` +
        query({ collection_id: user.isStudent() ? defaultContentCollection : undefined }),
      transform: listOf(syllabusSuggestionsAdapter.fromRemote),
    }),
  },
  schoolPlannedWeeksResource: {
    maxAge: hour,
    getter: xhrGetter({
      url: () => `${platformUrl}/school_planned_weeks`,
      transform: listOf(schoolPlannedWeekAdapter.fromRemote),
    }),
  },
  schoolYearSegmentsResource: {
    maxAge: day,
    getter: xhrGetter({
      url: () => `${platformUrl}/school_year_segments`,
      transform: listOf(schoolYearSegmentAdapter.fromRemote),
    }),
  },
  subjectsResource: {
    maxAge: day,
    getter: xhrGetter({
      url: () => `${platformUrl}/subjects`,
      transform: (reply) => keyById(listOf(subjectAdapter.fromRemote)(reply)),
    }),
  },
} satisfies ResourceConfigs;
