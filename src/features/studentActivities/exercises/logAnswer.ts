import type { ActivityExerciseAnswerEvent } from '@/common/eventBus';
import { wordCount } from '@/common/stringUtils';
import { EXERCISE_EVENTS } from '@/model/exercises/exerciseEvents';
import type { LogActivityEvent } from '../useActivityLog';

export type LoggedAnswer = Partial<ActivityExerciseAnswerEvent> & { exerciseId: string; photoURIs?: string[] };

export function logAnswer(log: LogActivityEvent, referrer: string | undefined, answer: LoggedAnswer) {
  const names = { Mixpanel: EXERCISE_EVENTS.Answered, Intercom: EXERCISE_EVENTS.Answered };
  log(names, {
    'Accessed From': referrer ?? 'Atividades por Turma',
    'Exercise Id': answer.exerciseId,
    'Question Id': answer.questionId,
    'Choice Id': answer.choiceId,
    'Text Answer Word Count': answer.textAnswer ? wordCount(answer.textAnswer) : 0,
    'Photo URIs length': answer.photoURIs?.length ?? 0,
    'Answer Kind': answer.answerKind ?? 'photo',
  });
}
