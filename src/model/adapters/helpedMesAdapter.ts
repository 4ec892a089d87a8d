import type { HelpedMe } from '@/model/records/answer';
import { expected, fields, optional, text } from './readers';

export const helpedMesAdapter = {
  fromRemote(json: unknown): HelpedMe {
    const read = fields(json);
    return {
      id: read('id', text),
      homeworkId: read('homework_id', expected(text)),
      memberId: read('membership_id', expected(text)),
      exerciseId: read('exercise_id', optional(text)),
      cardId: read('card_id', optional(text)),
    };
  },

  toRemote: ({ id, homeworkId, memberId, exerciseId, cardId }: HelpedMe) => ({
    id,
    homework_id: homeworkId,
    membership_id: memberId,
    exercise_id: exerciseId,
    card_id: cardId,
  }),
};
