/*
 * Runs the colour, name list and elective rules of the syllabus helpers on one sample subject,
 * which the cases spread and alter.
 */
import { defaultSubjectColors } from '@/model/subjects/knownSubjects';
import {
  getSyllabiSubjectNamesForLogging,
  getSyllabusColorForInitialSegments,
  isElectiveSyllabus,
} from './presentation';

const subject = { id: 'm', name: 'Matemática', color: '#111111' };

it.each([
  [subject, '#111111'],
  [{ ...subject, initialSegmentsOverrides: { color: '#222222' } }, '#222222'],
  [{ ...subject, initialSegmentsOverrides: {} }, defaultSubjectColors.color],
  [null, defaultSubjectColors.color],
])('colours an early-years syllabus (%#)', (mainSubject, color) => {
  expect(getSyllabusColorForInitialSegments({ mainSubject })).toBe(color);
});

// História is in two syllabi but must show once, and the middle syllabus has no `subjects` key,
// which must count as an empty list.
it('lists each subject once, without regard to accents', () => {
  const named = (...names: string[]) => ({ subjects: names.map((name) => ({ ...subject, name })) });
  expect(getSyllabiSubjectNamesForLogging([named('Química', 'História'), {}, named('Ética', 'História')])).toBe(
    'Ética; História; Química',
  );
});

// Two elective subjects still give false, because the rule asks for a list of exactly one.
it('is elective with one subject that is', () => {
  const elective = { ...subject, knowledgeArea: 'Eletiva' };
  const lists = [[elective], [elective, elective], [subject], []];
  expect(lists.map((subjects) => isElectiveSyllabus({ subjects }))).toEqual([true, false, false, false]);
});
