/*
 * Turns the lines of one fence into an exercise record with its questions. The fence's argument
 * gives the name and options, while its lines are split at the markers into parts, whose text is
 * then cut into blocks and read as cells. Parts are taken in order, because choices and solutions
 * go to the question begun last. Questions are checked only after all parts are in, and a Mistake
 * ends the reading.
 */
import type { Chapter, Exercise, Question } from '../wire/chapters';
import { thinkingRoutines } from './boxTypes';
import { type Reader, readCells } from './cells';
import { hexId, questionId } from './ids';
import { splitOptions } from './inline';
import { type Fence, type Line, toBlocks } from './lines';
import { Mistake } from './mistake';

type ChapterIds = Pick<Chapter, 'id' | 'collection_id' | 'updated_at'>;
type Part = { marker: string; place: string; lines: Line[] };

/** `? wording`, `( ) choice`, `(x) right choice` and `= solution` each begin a part. Before them stands the context. */
const marker = /^(\?|\( \)|\(x\)|=) /;

const toParts = (lines: Line[]): { context: Line[]; parts: Part[] } => {
  const context: Line[] = [];
  const parts: Part[] = [];
  for (const line of lines) {
    // A "?" without a blank after it is no marker: such a line joins the part before it, or the
    // context.
    const found = marker.exec(line.text)?.[1];
    if (found) {
      parts.push({ marker: found, place: line.place, lines: [{ ...line, text: line.text.replace(marker, '') }] });
    } else (parts.at(-1)?.lines ?? context).push(line);
  }
  return { context, parts };
};

/** `::: exercise name {thinking_routine=domino origin=Enem year=2021}` with its questions. */
export const readExercise = (
  fence: Fence,
  reader: Reader,
  chapter: ChapterIds,
): { name: string; exercise: Exercise } => {
  const { text: name, options } = splitOptions(fence.argument);
  if (!name) throw new Mistake(fence.place, 'an exercise needs a name');
  // Question ids build on this one, so renaming an exercise changes them too, and a name used
  // twice in a chapter gives the same ids twice.
  const exerciseId = hexId(chapter.id, 'exercise', name);
  const cells = (lines: Line[]) => readCells(toBlocks(lines), reader);
  const { context, parts } = toParts(fence.lines);
  // A bare `{drawing}` arrives as "true" and leaves the background null; another value goes to
  // `reader.file`.
  const { author, drawing: ground } = options;

  const questions: Question[] = [];
  for (const part of parts) {
    const question = questions.at(-1);
    if (part.marker === '?') {
      // The position counts from 0, so a question put in before others shifts their ids.
      questions.push({
        question_id: questionId(exerciseId, String(questions.length)),
        type: ground ? 'Drawing' : 'Essay',
        wording: cells(part.lines),
        solution: [],
        ...(ground && { drawing_background_image: ground === 'true' ? null : reader.file(ground, fence.place) }),
      });
    } else if (!question) throw new Mistake(part.place, 'this stands before the first question ("? …")');
    else if (part.marker === '=') question.solution = cells(part.lines);
    else {
      question.type = 'MultipleChoice';
      question.choices ??= [];
      // With two choices stored, the third takes index 2 and its id ends in "-c".
      const id = `${question.question_id}-${'abcdefgh'[question.choices.length]}`;
      question.choices.push({ id, content: cells(part.lines) });
      if (part.marker === '(x)') question.correct_choice_id = id;
    }
  }

  const routine = options.thinking_routine ?? null;
  if (routine && !thinkingRoutines.has(routine))
    throw new Mistake(fence.place, `unknown thinking routine "${routine}"`);
  if (!questions.length) throw new Mistake(fence.place, `exercise "${name}" asks nothing`);
  // This has to wait for the loop above, since choices and solutions come after their question's
  // wording.
  for (const question of questions) {
    if (question.choices && !question.correct_choice_id) {
      throw new Mistake(fence.place, `exercise "${name}" has a question without right choice`);
    }
    // A question with choices needs no solution: the right choice may say it all.
    if (!question.choices && !question.solution.length) {
      throw new Mistake(fence.place, `exercise "${name}" has a question without solution`);
    }
  }
  const exercise: Exercise = {
    exercise_id: exerciseId,
    author_id: author ? hexId('user', author) : null,
    chapter_id: chapter.id,
    chapter_associations: [{ chapter_id: chapter.id, collection_id: chapter.collection_id }],
    context: cells(context),
    questions,
    created_at: chapter.updated_at,
    updated_at: chapter.updated_at,
    is_authorial: Boolean(author),
    editability: null,
    origin: options.origin ?? null,
    year: options.year ? Number(options.year) : null,
    thinking_routine: routine,
  };
  // The record has no field for the name, so it is handed back beside it.
  return { name, exercise };
};
