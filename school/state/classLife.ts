/*
 * Reads the class-life tables and resolves the names in them to the ids of people, classes,
 * syllabi, chapters and exercises. Materials are built first and kept by name, because comments
 * refer to them and copy their thread and syllabus. The other tables do not depend on each other.
 * Highlights take the most work: the marked paragraph is searched for in the book itself, then the
 * marked part is located within its HTML. Relative dates are resolved against `now`, and ids are
 * hashed from names or texts, so equal input gives equal ids.
 */
import type { Book, BookChapter } from '../content/books';
import { hexId } from '../content/ids';
import { inlineHtml, paragraph as toParagraph } from '../content/inline';
import { type Row, readTables } from '../content/tables';
import { instant } from '../dates';
import { readRoles } from '../rules/members';
import type { ExtraContent, Highlight, PortfolioPost } from '../wire/materials';
import type { ChapterProgress } from '../wire/syllabi';
import { exercisesByName } from './activities';
import { attachmentsIn } from './attachments';
import type { Calendar } from './calendar';
import type { People } from './people';
import type { ChapterAnswer, StoredComment } from './state';

/** What a highlight marks: a whole paragraph, or the words of `part`. Places count from the start of its HTML. */
const markedPart = (row: Row, content: string) => {
  // Without a part the whole paragraph counts as marked, and all three fields are null together.
  const part = row.optional('part');
  if (!part) return { highlighted_part: null, initial_index: null, final_index: null };
  // The first occurrence counts, tags included, and the end is exclusive. In "<p>The tide
  // rises</p>" the part "tide" begins at 7 and ends at 11.
  const initial_index = content.indexOf(part);
  if (initial_index < 0) row.fail('"part" is not in the marked paragraph');
  return { highlighted_part: part, initial_index, final_index: initial_index + part.length };
};

/** The paragraph of a chapter that holds some words, as a highlight names it. */
const findParagraph = ({ chapter }: BookChapter, words: string) => {
  // Walks cards, boxes and cells in book order and stops at the first match, so words that occur
  // in several paragraphs mark the earliest one.
  for (const card of chapter.cards) {
    for (const box of card.boxes) {
      for (const cell of box.cells) {
        // Only text cells are searched. The pattern takes the shortest stretch from "<p>" to
        // "</p>" on one line, so each paragraph is tested by itself. `match` gives null when there
        // is none, hence the optional call below.
        const paragraphs = cell.type === 'TextCell' ? String(cell.content).match(/<p>.*?<\/p>/g) : null;
        const content = paragraphs?.find((paragraph) => paragraph.includes(words));
        if (content) {
          const anchor = { chapter_version_id: chapter.version_id, card_id: card.id, box_id: box.id, cell_id: cell.id };
          return { content, anchors: [anchor] };
        }
      }
    }
  }
  return null;
};

/** What happens around the lessons: materials, comments, portfolio, progress and notes in the books. */
export const readClassLife = (now: Date, people: People, calendar: Calendar, books: Book[]) => {
  const { table } = readTables('class-life.md');
  // One map over the chapters of all books: if two chapters share a name, the later one is found.
  const chapters = new Map(books.flatMap((book) => book.chapters).map((chapter) => [chapter.name, chapter]));
  const exercises = exercisesByName(books);
  /** Includes those who have left: what they wrote is still there. */
  const authors = new Map<string, { id: string }>([...people.members, ...people.formerMembers]);
  const userOf = (member: { user_id: string }) => {
    // Former members have no account, so callers pass current members only. A missing account
    // would give an empty name and no picture.
    const user = people.users.find((one) => one.id === member.user_id);
    return { full_name: user?.full_name ?? '', profile_picture_uri: user?.picture ?? null };
  };

  const materials = new Map<string, ExtraContent>();
  for (const row of table('materials', 'material')) {
    const name = row.text('material');
    const author = row.find('author', people.members);
    const when = instant(row.date('when', now));
    // The material's id and its thread's id are the same hash, and comments join the thread
    // through the latter. A material that was not edited has equal creation and update times. The
    // chapter is optional and only the first one named is used, while the syllabus is looked up in
    // every case.
    materials.set(name, {
      id: hexId('material', name),
      organization_id: author.organization_id,
      teachers_membership_id: author.id,
      student_group_ids: row.findAll('classes', people.classes).map((group) => group.id),
      chapter_id: row.findAll('chapter', chapters)[0]?.chapter.id ?? null,
      syllabus_id: row.find('syllabus', calendar.syllabi).id,
      created_at: when,
      updated_at: row.optional('edited') ? instant(row.date('edited', now)) : when,
      text: row.text('text'),
      title: row.text('title'),
      attachments: attachmentsIn(row),
      viewers_membership_ids: row.findAll('seen', people.members).map((member) => member.id),
      teacher_info: userOf(author),
      tag_ids: [],
      resource_thread_scope_id: hexId('material', name),
    });
  }

  const comments = table('comments').map((row): StoredComment => {
    const material = row.find('material', materials);
    const author = row.find('author', people.members);
    const { full_name, profile_picture_uri } = userOf(author);
    const when = instant(row.date('when', now));
    // The id is made from the material and the text, so two comments with the same text under one
    // material would share an id. A deleted comment keeps its text and is only flagged.
    return {
      comment_id: hexId('comment', material.id, row.text('text')),
      resource_thread_scope_id: material.resource_thread_scope_id,
      author_id: author.id,
      author_name: full_name,
      author_profile_picture_uri: profile_picture_uri,
      text: row.text('text'),
      created_at: when,
      updated_at: when,
      deleted: row.flag('deleted'),
      syllabus_id: material.syllabus_id,
      student_group_id: row.find('class', people.classes).id,
    };
  });

  const portfolioPosts = table('portfolio').map((row): PortfolioPost => {
    const author = row.find('author', people.members);
    const when = instant(row.date('when', now));
    // The title alone makes the id, so titles must differ across the whole table, even between
    // classes.
    return {
      id: hexId('post', row.text('title')),
      attachments: attachmentsIn(row),
      description: row.text('text'),
      happened_at: when,
      organization_id: author.organization_id,
      sender_membership_id: author.id,
      student_group_id: row.find('class', people.classes).id,
      student_membership_ids: row.findAll('students', people.members).map((member) => member.id),
      syllabus_ids: [row.find('syllabus', calendar.syllabi).id],
      title: row.text('title'),
      visible_for_roles: readRoles(row.list('visible for')),
      created_at: when,
      updated_at: when,
      last_updater_membership_id: author.id,
    };
  });

  const chapterProgress = table('progress').map((row): ChapterProgress => {
    const syllabus = row.find('syllabus', calendar.syllabi);
    const group = row.find('class', people.classes);
    const { chapter } = row.find('chapter', chapters);
    // Chapter, syllabus and class together identify a progress record, so the table should hold
    // one row for each such combination. A chapter still being taught has a null check-out date.
    return {
      id: hexId('progress', chapter.id, syllabus.id, group.id),
      chapter_id: chapter.id,
      syllabus_id: syllabus.id,
      tag_ids: group.tag_ids,
      student_group_id: group.id,
      check_in_date: instant(row.date('begun', now)),
      check_out_date: row.optional('finished') ? instant(row.date('finished', now)) : null,
    };
  });

  // The collection id is taken from the chapter and not from the row, so the two cannot disagree.
  const chapterRatings = table('chapter ratings').map((row) => {
    const { chapter } = row.find('chapter', chapters);
    return {
      membership_id: row.find('member', people.members).id,
      chapter_id: chapter.id,
      collection_id: chapter.collection_id,
      syllabus_id: row.find('syllabus', calendar.syllabi).id,
      rating: row.number('rating'),
      comment: row.text('comment'),
    };
  });

  const chapterAnswers = table('chapter answers').map((row): ChapterAnswer => {
    const exercise = row.find('exercise', exercises);
    // Questions are numbered from 1 in the table and from 0 in the array: "2" reads
    // `questions[1]`, and a number past the end fails. The member is looked up among `authors`, so
    // answers of people who have left are accepted. Each answer is a final one in text form,
    // recorded at the moment of the start.
    return {
      chapter_id: exercise.chapter_id,
      exercise_id: exercise.exercise_id,
      question_id: exercise.questions[row.number('question') - 1]?.question_id ?? row.fail('no such question'),
      member_id: row.find('member', authors).id,
      choice_id: null,
      text_answer: row.text('answer'),
      photo_uris: [],
      attachments: attachmentsIn(row),
      is_final: true,
      recorded_at: instant(now),
    };
  });

  /** What readers thought of a solution: "syllabus/chapter/exercise/question" is the key that devices make. */
  const binaryRatings = table('solution ratings').map((row) => {
    const exercise = row.find('exercise', exercises);
    const syllabus = row.find('syllabus', calendar.syllabi);
    // Resolved before the record is built, because the question's id becomes the last part of the
    // key.
    const question = exercise.questions[row.number('question') - 1] ?? row.fail('the exercise has no such question');
    const when = instant(row.date('when', now));
    // The order of the four ids in the key matters, as a device must arrive at the same string to
    // find its rating again. The rating itself is a yes or no, unlike the number of a chapter
    // rating.
    return {
      membership_id: row.find('student', people.members).id,
      type: 'solution_rating' as const,
      key: [syllabus.id, exercise.chapter_id, exercise.exercise_id, question.question_id].join('/'),
      rating: row.flag('helped'),
      created_at: when,
      updated_at: when,
    };
  });

  const highlights = table('highlights').map((row): Highlight => {
    const found = row.find('chapter', chapters);
    // The words go through `inlineHtml` first, because they are compared with the HTML of the book
    // and not with plain text. They must occur in the present paragraph even when the row gives an
    // earlier text.
    const paragraph =
      findParagraph(found, inlineHtml(row.text('words'))) ?? row.fail('no paragraph of the chapter has these words');
    const when = instant(row.date('when', now));
    // The authors have changed the paragraph since it was marked.
    const earlier = row.optional('earlier text');
    // From here on the earlier text, if given, stands for the paragraph, so `part` is searched for
    // in it and the indexes count from its start.
    const content = earlier ? toParagraph(earlier) : paragraph.content;
    // Only the chapter version is replaced, by an id hashed from the present one. Card, box and
    // cell stay the same, so the highlight still points at its place but names a version that
    // differs from the book's.
    const anchors = paragraph.anchors.map((anchor) =>
      earlier ? { ...anchor, chapter_version_id: hexId(anchor.chapter_version_id, 'earlier') } : anchor,
    );
    // Member and words make the id, so one member can mark the same words only once. Members who
    // have left may own highlights too. An unedited paragraph is stored with the text it has in
    // the book.
    return {
      id: hexId('highlight', row.text('member'), row.text('words')),
      membership_id: row.find('member', authors).id,
      chapter_id: found.chapter.id,
      color: row.oneOf('color', ['yellow', 'green', 'orange', 'blue']),
      comment: row.optional('comment'),
      ...markedPart(row, content),
      hashtags: row.list('hashtags'),
      shared: row.flag('shared'),
      created_at: when,
      updated_at: when,
      content,
      anchors,
    };
  });

  // These keys are spread straight into the state, so their names must match its fields.
  return {
    extraContents: [...materials.values()],
    comments,
    portfolioPosts,
    chapterProgress,
    chapterRatings,
    binaryRatings,
    chapterAnswers,
    highlights,
  };
};
