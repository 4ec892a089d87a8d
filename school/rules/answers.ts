import { shaped } from '../http';
import { readAttachments } from './attachments';

/** What somebody has sent for one question, of an activity or of a chapter. */
export const readAnswer = (entry: unknown) => {
  const answer = shaped(entry, {
    question_id: 'text?',
    choice_id: 'text?',
    text_answer: 'text?',
    photo_uris: 'texts?',
    attachments: 'list?',
    is_final: 'flag?',
  });
  return {
    question_id: answer.question_id ?? null,
    choice_id: answer.choice_id ?? null,
    text_answer: answer.text_answer ?? null,
    photo_uris: answer.photo_uris ?? [],
    attachments: readAttachments(answer.attachments),
    is_final: answer.is_final ?? false,
  };
};
