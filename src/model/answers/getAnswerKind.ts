import type { ExerciseV2 } from '@/model/models/ExerciseV2';
import type { AnswerKind } from '@/model/records/activity';
import type { AnswerFields } from '@/model/records/answer';
import { hasAttachments, hasUploadedPhoto, hasValidTextAnswer } from './isAnswered';

const knownKinds: ReadonlySet<AnswerKind> = new Set(['choice', 'text', 'photo', 'google_drive_file', 'drawing']);

/** The question's type decides. For an essay, which may be a text, a file or photos, the given answer decides. */
export function getAnswerKind(
  answer: AnswerFields | null | undefined,
  defaultKind: AnswerKind | null | undefined,
  exercise: ExerciseV2 | null | undefined,
  questionId: string | null | undefined,
  ignoresQuestionType = false,
): AnswerKind | null {
  if (!exercise || !questionId) return null;
  // The app has no field for answer kinds newer than itself. Without a text field instead, nobody could hand in.
  const fallback = defaultKind && knownKinds.has(defaultKind) ? defaultKind : 'text';
  if (ignoresQuestionType) return fallback;

  switch (exercise.questions.find((question) => question.questionId === questionId)?.type) {
    case 'MultipleChoice':
      return 'choice';
    case 'Drawing':
      return 'drawing';
    case 'Essay':
      if (hasValidTextAnswer(answer)) return 'text';
      if (hasAttachments(answer)) return 'google_drive_file';
      return hasUploadedPhoto(answer) ? 'photo' : fallback;
    default:
      return fallback;
  }
}
