/*
 * Turns the tables of `activities.md` into activities, deliveries, answers, grades and helpful
 * pages. Order matters: the other tables refer to activities by name, so those are read first, and
 * each answer looks up its delivery to learn whether it is final, so deliveries come before
 * answers. `asked` resolves the activity and question that a row speaks of, for choices, texts,
 * grades and helpful pages alike. A row that contradicts the rest ends in `row.fail`, with a
 * message that says what is wrong.
 */
import { assignmentAnswer } from '../constants';
import type { Book } from '../content/books';
import { hexId, questionId } from '../content/ids';
import { pictureAddress } from '../content/samplePictures';
import { type Row, readTables } from '../content/tables';
import { instant, localDate } from '../dates';
import type { Answer, DeliveryStatus, Feedback, HelpedMe, WrittenActivity } from '../wire/activities';
import type { Exercise } from '../wire/chapters';
import { attachmentsIn, driveFile } from './attachments';
import type { Calendar } from './calendar';
import type { People } from './people';
import type { Delivery } from './state';

const types = ['homework', 'exam', 'assignment'] as const;
const accesses = ['no_access', 'answers_only', 'answers_and_solutions', 'full_access'] as const;
const kinds = ['blank', 'hands-on', 'research', 'directed-study'] as const;
const places = ['home', 'classroom'] as const;
/** What empty cells in the columns "access" and "place" mean. */
const usual = {
  homework: { access: 'full_access', place: 'home' },
  exam: { access: 'answers_only', place: 'classroom' },
  assignment: { access: 'full_access', place: 'classroom' },
} as const;
/**
 * Maps each word to itself, because `findAll` looks cells up in a map. A fixed list of words can
 * then be read in the same way as people or exercises, and keeps its exact type.
 */
const named = <Name extends string>(names: Name[]) => new Map<string, Name>(names.map((name) => [name, name]));
const options = named(['shuffled', 'participation', 'ended early', 'class by tags']);
const answerKinds = named(['text', 'photo', 'google_drive_file']);

/** "chapter/exercise" as the tables name an exercise. */
export const exercisesByName = (books: Book[]): Map<string, Exercise> =>
  new Map(
    books.flatMap((book) =>
      book.chapters.flatMap((chapter) =>
        [...chapter.exercises].map(([name, exercise]) => [`${chapter.name}/${name}`, exercise] as const),
      ),
    ),
  );

/**
 * `change` is spread last and so wins over the defaults: a delivery that was only started keeps
 * `finished_at` null.
 */
const deliveryStatus = (
  activity_id: string,
  membership_id: string,
  when: string,
  change: Partial<DeliveryStatus>,
): DeliveryStatus => ({
  activity_id,
  membership_id,
  active_session_id: null,
  created_at: when,
  updated_at: when,
  started_at: null,
  finished_at: null,
  closed_at: null,
  ...change,
});

/** Activities in every state, with what students answered and teachers wrote. */
export const readActivities = (now: Date, people: People, calendar: Calendar, books: Book[]) => {
  const { table } = readTables('activities.md');
  const exercises = exercisesByName(books);

  const activities = new Map<string, WrittenActivity>();
  // Holds the same objects as `activities`; the deliveries below are closed at the end date if
  // their activity is in here.
  const endedEarly: WrittenActivity[] = [];
  for (const row of table('activities', 'activity')) {
    const name = row.text('activity');
    const type = row.oneOf('type', types);
    const group = row.find('class', people.classes);
    const tasks = row.findAll('exercises', exercises);
    const printed = row.flag('printed');
    const isDraft = row.flag('draft');
    // Decides about both dates: if this cell is empty, the end date stays null too and its cell is
    // not read.
    const start = row.optional('start');
    const questions = tasks.flatMap((exercise) => exercise.questions);
    const points = row.list('points').map(Number);
    // Points are given per question, counted through all exercises in order: exercises with two
    // and three questions need five numbers. No points at all is allowed and leaves
    // `points_by_question_id` null.
    if (points.length && points.length !== questions.length) {
      row.fail(`${points.length} points for ${questions.length} questions`);
    }
    const chosen = row.findAll('options', options);
    // An empty cell means the whole class. Names narrow it down, but whoever is not a student of
    // the class is still filtered out.
    const students = row.findAll('students', people.members);
    // An assignment takes the first kind. Otherwise only exercises with an essay question get one:
    // the kind at their own position, else the first, else text. With photo and text given for
    // three essay exercises, the result is photo, text, photo.
    const kindsOfAnswer = row.findAll('answer', answerKinds);
    const activity: WrittenActivity = {
      id: questionId('activity', name),
      access_configuration: row.oneOf('access', accesses, usual[type].access),
      answer_kind: type === 'assignment' ? (kindsOfAnswer[0] ?? null) : null,
      answer_kind_by_exercise_id: Object.fromEntries(
        tasks.map(({ exercise_id, questions }, at) => [
          exercise_id,
          questions.some((one) => one.type === 'Essay') ? (kindsOfAnswer[at] ?? kindsOfAnswer[0] ?? 'text') : null,
        ]),
      ),
      assigned_students: (students.length ? students : people.memberships)
        .filter((member) => member.roles.includes('student') && member.student_group_ids.includes(group.id))
        .map((member) => member.id),
      assignment_type: type === 'assignment' ? row.oneOf('kind', kinds, 'blank') : null,
      attachments: attachmentsIn(row),
      author_id: row.find('author', people.members).id,
      chapter_ids: [...new Set(tasks.map((exercise) => exercise.chapter_id))],
      created_at: instant(row.date('created', now)),
      start_date: start ? localDate(row.date('start', now)) : null,
      end_date: start ? localDate(row.date('end', now)) : null,
      exercise_ids:
        type === 'assignment' ? [assignmentAnswer.exercise_id] : tasks.map((exercise) => exercise.exercise_id),
      google_drive_uri: printed ? 'https://docs.google.com/document/d/prova-impressa' : null,
      has_exceeded_deadline: false,
      instructions: row.optional('instructions'),
      // The teacher of a draft may not have decided yet whether it is for home or for the classroom.
      intended_situation: isDraft && !row.optional('place') ? null : row.oneOf('place', places, usual[type].place),
      is_draft: isDraft,
      is_graded: !chosen.includes('participation'),
      points_by_question_id: points.length
        ? Object.fromEntries(questions.map(({ question_id }, at) => [question_id, points[at] ?? 0]))
        : null,
      shuffle_exercises: chosen.includes('shuffled'),
      student_group_id: chosen.includes('class by tags') ? null : group.id,
      syllabus_id: row.find('syllabus', calendar.syllabi).id,
      tag_ids: group.tag_ids,
      title: row.optional('title') ?? '',
      type,
      was_assigned_to_whole_class: !students.length,
    };
    activities.set(name, activity);
    if (chosen.includes('ended early')) endedEarly.push(activity);
  }

  const asked = (row: Row) => {
    const activity = row.find('activity', activities);
    // Rows about an assignment need no exercise or question, as it has a single place for an
    // answer. It has no choices either, so a row for it in the "choices" table fails.
    if (activity.type === 'assignment') return { activity, ...assignmentAnswer, choices: undefined };
    const exercise = row.find('exercise', exercises);
    // The tables count questions from 1: question 2 is at index 1. Zero or a number past the end
    // finds nothing and fails the row.
    const question = exercise.questions[row.number('question') - 1] ?? row.fail('the exercise has no such question');
    if (!activity.exercise_ids.includes(exercise.exercise_id)) row.fail('the activity does not ask this exercise');
    return {
      activity,
      exercise_id: exercise.exercise_id,
      question_id: question.question_id,
      choices: question.choices,
    };
  };

  // One row gives a delivery for each student named in its three columns. Handing in finishes on
  // the day of the start, "only started" leaves the finish null, and "time ran out" finishes on
  // the activity's end date and is marked as forced.
  const deliveries = table('deliveries').flatMap((row): Delivery[] => {
    const activity = row.find('activity', activities);
    const started_at = localDate(row.date('when', now));
    const closed_at = endedEarly.includes(activity) ? activity.end_date : null;
    const delivery = (member: { id: string }, finished_at: string | null) =>
      deliveryStatus(activity.id, member.id, started_at, { started_at, finished_at, closed_at });
    return [
      ...row.findAll('handed in', people.members).map((member) => delivery(member, started_at)),
      ...row.findAll('only started', people.members).map((member) => delivery(member, null)),
      ...row
        .findAll('time ran out', people.members)
        .map((member) => ({ ...delivery(member, activity.end_date), was_forced: true })),
    ];
  });

  // The part that choices and texts share; callers spread it and fill in what the student gave.
  // Without a finished delivery the answer is not final, and without any delivery it is dated
  // `now`.
  const answer = ({ activity, exercise_id, question_id }: ReturnType<typeof asked>, member: { id: string }): Answer => {
    const delivery = deliveries.find((one) => one.activity_id === activity.id && one.membership_id === member.id);
    return {
      activity_id: activity.id,
      exercise_id,
      question_id,
      member_id: member.id,
      choice_id: null,
      text_answer: null,
      photo_uris: [],
      attachments: [],
      is_final: Boolean(delivery?.finished_at),
      recorded_at: instant(delivery ? new Date(delivery.created_at) : now),
    };
  };

  /** "lia b": the student and the letter of the choice. */
  const choices = table('choices').flatMap((row): Answer[] => {
    const question = asked(row);
    return row.list('answers').map((text) => {
      // "lia b" gives the user name "lia" and the letter "b", which is index 1 and so the second
      // choice. The name may contain spaces, as the last one separates the letter. A letter beyond
      // "h" gives index -1, finds no choice and fails the row.
      const [, username = '', letter = ''] = /^(.+) (\w)$/.exec(text) ?? [];
      const choice = question.choices?.['abcdefgh'.indexOf(letter)] ?? row.fail(`no choice "${letter}"`);
      const member = people.members.get(username) ?? row.fail(`unknown student "${username}"`);
      return { ...answer(question, member), choice_id: choice.id };
    });
  });

  const texts = table('texts').map((row): Answer => {
    const file = row.optional('drive');
    return {
      ...answer(asked(row), row.find('student', people.members)),
      text_answer: row.optional('answer'),
      photo_uris: row.list('photo').map((name) => pictureAddress(row, name)),
      attachments: file ? [driveFile(file)] : [],
    };
  });

  const feedbacks = table('grades').map((row): Feedback => {
    const { activity, exercise_id, question_id } = asked(row);
    // A grade is dated at the end of the activity, or `now` if that has no end date.
    const when = instant(new Date(activity.end_date ?? now));
    const grade = row.optional('grade');
    // Whole percentages only: "80%" passes, while "80" and "7.5%" fail. An empty cell is fine, for
    // a comment without a grade.
    if (grade && !/^\d+%$/.test(grade)) row.fail(`a grade is a percentage, not "${grade}"`);
    return {
      activity_id: activity.id,
      student_id: row.find('student', people.members).id,
      teacher_id: activity.author_id,
      exercise_id,
      question_id,
      comment: row.optional('comment'),
      grade,
      published: row.flag('published'),
      created_at: when,
      updated_at: when,
    };
  });

  /** Pages of the book that a student found helpful for an exercise. */
  const helpedMes = table('helpful pages').map((row): HelpedMe => {
    const { activity, exercise_id } = asked(row);
    const cards = books.flatMap((book) => book.chapters).flatMap(({ chapter }) => chapter.cards);
    // Looks through the cards of all books by title, and the first match counts, so a title used
    // here should occur only once.
    const card = cards.find((one) => one.title === row.text('page')) ?? row.fail(`no page "${row.text('page')}"`);
    const membership_id = row.find('student', people.members).id;
    // Made from everything that tells one row from another: activity, student, exercise and page.
    const id = hexId('helped me', activity.id, membership_id, exercise_id, card.id);
    return { id, homework_id: activity.id, membership_id, exercise_id, card_id: card.id };
  });

  // Choices stand before texts in `answers`. No table fills `fullyGraded`, so it starts out empty.
  return {
    activities: [...activities.values()],
    deliveries,
    answers: [...choices, ...texts],
    feedbacks,
    fullyGraded: {},
    helpedMes,
  };
};
