import type { SubjectData } from '@/model/records/syllabus';
import { getSubjectsWithSuggestedChapters, type SuggestionWithSubject } from './suggestions';

const subject = (id: string): SubjectData => ({ id, name: id, color: '#000000' });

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
