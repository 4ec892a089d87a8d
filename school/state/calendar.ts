/*
 * Builds subjects, school-year intervals and syllabi from the calendar tables, tying them to the
 * books and to the classes and members already read. Subjects and intervals come first, because
 * each syllabus looks up one of both by name. The loop over the syllabi also writes back into the
 * intervals, so their id lists are complete only once it has ended. Ids are derived from names,
 * which lets other readers refer to the same things without a shared counter.
 */
import { groupBy, range } from 'es-toolkit';

import { schoolYears, segments } from '../constants';
import type { Book } from '../content/books';
import { hexId } from '../content/ids';
import { pictureAddress } from '../content/samplePictures';
import { readTables } from '../content/tables';
import { instant, localDate } from '../dates';
import { suggestionId } from '../rules/suggestions';
import type { Subject, SyllabusInterval } from '../wire/syllabi';
import type { People } from './people';
import type { StoredSyllabus } from './state';

/** Subjects, the syllabus of each class and subject, and the school years they belong to. */
export const readCalendar = (now: Date, people: People, books: Book[]) => {
  const { table } = readTables('calendar.md');
  const booksByName = new Map(books.map((book) => [book.name, book]));

  const subjects = new Map<string, Subject>(
    table('subjects', 'subject').map((row) => {
      const name = row.text('subject');
      const id = hexId('subject', name);
      return [
        name,
        {
          id,
          name,
          color: row.text('color'),
          secondary_color: row.text('dark color'),
          knowledge_area: row.text('area'),
          image_by_school_year_segment_id: Object.fromEntries(
            Object.values(segments).map((segment) => [segment.id, pictureAddress(row, row.text('picture'))]),
          ),
          initial_segments_background: null,
          initial_segments_icon: null,
        },
      ];
    }),
  );

  const intervals = new Map<string, SyllabusInterval>(
    table('intervals', 'interval').map((row) => {
      // Years are counted back from `now`: with a start in 2025, "1" years ago gives 2024.
      const year = now.getFullYear() - row.number('years ago');
      return [
        row.text('interval'),
        {
          display_name: String(year),
          start_date: instant(row.date('from', now)),
          end_date: instant(row.date('to', now)),
          syllabus_ids: [],
          school_year_id: null,
          calendar_year: year,
        },
      ];
    }),
  );

  // Grouped once by syllabus name, so that the loop below can pick up the plans of each syllabus
  // directly.
  const plans = groupBy(table('plans'), (row) => row.text('syllabus'));
  const syllabi = new Map<string, StoredSyllabus>();
  for (const row of table('syllabi', 'syllabus')) {
    const name = row.text('syllabus');
    const book = row.find('book', booksByName);
    // The subject's name comes from the book and not from a cell of this row, so the lookup has
    // its own failure message.
    const subject = subjects.get(book.subject) ?? row.fail(`the book's subject "${book.subject}" is in no table`);
    const interval = row.find('interval', intervals);
    const groups = row.findAll('classes', people.classes);
    // Only the chapters of this syllabus's own book are offered to its plans; a chapter of another
    // book is not found.
    const chapters = new Map(book.chapters.map((chapter) => [chapter.name, chapter]));
    const periodCount = row.number('periods');
    // Groups the plans by period number and rejects a number above the count: with 3 periods, a
    // plan for period 4 fails. Within a period the plans keep the order of the table.
    const periods = groupBy(plans[name] ?? [], (plan) =>
      plan.number('period') <= periodCount ? plan.number('period') : plan.fail(`"${name}" has no such period`),
    );
    // The calendar year is part of the id, so the same table yields other syllabus ids when the
    // school starts in another year.
    const id = hexId('syllabus', name, String(interval.calendar_year));
    // Fills the list that was created empty with the interval. It is the same object that the
    // function returns.
    interval.syllabus_ids.push(id);
    // The first class decides the organisation, hence at least one class is required. A syllabus
    // with its own plan refers to no suggestion at all, neither as base nor in the list. `range`
    // leaves out its end: 3 periods give 1, 2 and 3, and a period without plans still gets an
    // entry with an empty list, so positions match period numbers.
    syllabi.set(name, {
      id,
      organization_id: groups[0]?.organization_id ?? row.fail('a syllabus needs a class'),
      display_name: name,
      year: interval.calendar_year,
      school_year_id: row.find('year', schoolYears).id,
      collection_id: book.id,
      main_subject_id: subject.id,
      subject_ids: [subject.id],
      base_suggestion_id: row.flag('own plan') ? null : suggestionId(book),
      suggestion_ids: row.flag('own plan') ? [] : [suggestionId(book)],
      student_group_ids: groups.map((group) => group.id),
      student_groups: groups.map((group) => group.tag_ids),
      teachers_membership_ids: row.findAll('teachers', people.members).map((member) => member.id),
      weekly_classes: row.number('weekly lessons'),
      hide_chapter_videos: false,
      google_drive_uri: null,
      video_conferences: groups.map((group) => ({
        // Teachers paste what they see, without "https:".
        link: `beira-rio.example/ao-vivo/${group.id}`,
        student_group: group.tag_ids,
        student_group_id: group.id,
      })),
      updated_at: localDate(row.date('updated', now)),
      periods: range(1, periodCount + 1).map((period) => ({
        chapter_plans: (periods[period] ?? []).map((plan) => ({
          chapter_id: plan.find('chapter', chapters).chapter.id,
          duration: plan.optional('lessons') ? plan.number('lessons') : null,
          expected_checkout_date: plan.optional('finished') ? localDate(plan.date('finished', now)) : null,
        })),
      })),
    });
  }
  // Syllabi stay a map by name, since the readers of class life and invites look them up by the
  // name written in their tables.
  return { subjects: [...subjects.values()], intervals: [...intervals.values()], syllabi };
};

export type Calendar = ReturnType<typeof readCalendar>;
