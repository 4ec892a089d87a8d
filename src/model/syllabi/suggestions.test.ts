/*
 * Covers the path from suggestions to chapter labels: which subjects and chapters are proposed for
 * a year, which year each chapter is tied to, and the text, colour and warning that follow. The
 * small builders fill in the fields that a case does not care about.
 */
import { mapValues } from 'es-toolkit';
import type { SubjectData } from '@/model/records/syllabus';
import { yearTagIds } from '@/model/tags/schoolYears';
import { elementarySchoolSegmentId, highSchoolSegmentId } from '@/model/tags/segments';
import {
  getDurationByChapterId,
  getSchoolYearIdByChapterId,
  getSubjectsWithSuggestedChapters,
  getSuggestionLabel,
  type SuggestionWithSubject,
} from './suggestions';

const subject = (id: string): SubjectData => ({ id, name: id, color: '#000000' });

/**
 * Every chapter gets one lesson under the key `year`, so queries for another year find nothing.
 * Leaving out the subject id stands for a suggestion of an unknown subject.
 */
const suggest = (
  subjectId: string | undefined,
  chapterIds: string[],
  collectionId = 'default',
): SuggestionWithSubject => ({
  id: '',
  displayName: '',
  collectionId,
  subject: subjectId ? subject(subjectId) : undefined,
  chapterDurationsBySchoolYearId: { year: chapterIds.map((chapterId) => ({ chapterId, duration: 1 })) },
});

// Art drops out for its empty chapter list, music for its collection and the suggestion with
// "lost" for its missing subject. The second science suggestion merges into the first: air is not
// repeated, fire goes to the end, and science keeps its first place.
test('each subject with chapters for the year comes once, in the order of the suggestions', () => {
  const suggestions = [
    suggest('science', ['water', 'air']),
    suggest('art', []),
    suggest('history', ['rome']),
    suggest('music', ['songs'], 'other'),
    suggest(undefined, ['lost']),
    suggest('science', ['air', 'fire']),
  ];
  expect(getSubjectsWithSuggestedChapters(suggestions, 'year', 'default')).toEqual([
    { ...subject('science'), chapterIds: ['water', 'air', 'fire'] },
    { ...subject('history'), chapterIds: ['rome'] },
  ]);
  expect(getSubjectsWithSuggestedChapters(suggestions, 'another year', 'default')).toEqual([]);
});

const { '5° ano': fifth = '', '6° ano': sixth = '', '7° ano': seventh = '', 'Pré-Vestibular': cram = '' } = yearTagIds;

/**
 * The order of the years matters here. Water is under the 7th and then the 6th year, so the
 * duration of the 6th, 6, overwrites 4. Rocks is under the 7th before the 5th, so the 7th is its
 * first year.
 */
const base = {
  ...suggest('science', []),
  id: 'base',
  chapterDurationsBySchoolYearId: mapValues(
    { [cram]: ['cells', 'light'], [seventh]: ['water', 'rocks'], [fifth]: ['rocks'], [sixth]: ['water'] },
    (ids, yearId) => ids.map((chapterId) => ({ chapterId, duration: yearId === sixth ? 6 : 4 })),
  ),
};

// Cells and light keep a key with the value undefined, as they are proposed for `cram` alone; they
// get that year only if the syllabus is of it. An unknown suggestion id gives an empty record.
test('a chapter is suggested for the own year, else for the first one', () => {
  const yearsFor = (yearId: string, id = 'base') => getSchoolYearIdByChapterId([base], id, yearId);
  expect(yearsFor(sixth)).toEqual({ water: sixth, rocks: seventh, cells: undefined, light: undefined });
  expect(yearsFor(cram)).toMatchObject({ cells: cram });
  expect(yearsFor(sixth, 'gone')).toEqual({});
  expect(getDurationByChapterId(base)).toMatchObject({ water: 6, rocks: 4 });
});

const segments = [
  { id: elementarySchoolSegmentId, fullName: '', shortName: 'EFAF', schoolYearIds: [sixth, seventh] },
  { id: highSchoolSegmentId, fullName: '', shortName: 'EM', schoolYearIds: [cram] },
];

// The plan is of the 6th year throughout. Cells has no year to show and so gets the optional label
// with the short name of its segment; with an unknown or null segment that label has neither short
// name nor colour.
test.each([
  ['water', elementarySchoolSegmentId, 'Sugestão - 6° ano', '#740136', false],
  ['rocks', highSchoolSegmentId, 'Sugestão - 7° ano', '#6A1B9A', true],
  ['cells', highSchoolSegmentId, 'Opcional - EM', '#D52A9F', true],
  ['other', 'unknown', 'Opcional', undefined, false],
  ['other', null, 'Opcional', undefined, false],
])('labels "%s" of the segment %s', (id, schoolYearSegmentId, text, color, showWarning) => {
  const schoolYearIdByChapterId = getSchoolYearIdByChapterId([base], 'base', sixth);
  const source = { schoolYearIdByChapterId, segments, syllabusSchoolYearId: sixth };
  expect(getSuggestionLabel({ id, schoolYearSegmentId }, source)).toEqual({ text, color, showWarning });
});
