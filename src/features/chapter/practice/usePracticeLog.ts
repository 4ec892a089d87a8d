import { useEffect, useState } from 'react';
import { eventBus } from '@/common/eventBus';
import { wordCount } from '@/common/stringUtils';
import { useLatest } from '@/kit/useLatest';
import { createPracticeLog, type LogPractice, type Practised } from './createPracticeLog';

/** Sends analytics events about the exercises that are seen, the answers to them, and the pictures saved from them. */
export function usePracticeLog(practised: Practised): LogPractice {
  const latest = useLatest(practised);
  const [{ log, time }] = useState(() => createPracticeLog(() => latest.current));
  const { chapter, syllabus, exerciseId } = practised;

  const isKnown = Boolean(chapter.subject && syllabus);
  useEffect(() => (isKnown ? time('practising') : undefined), [isKnown, time]);
  // biome-ignore lint/correctness/useExhaustiveDependencies: each card is timed by itself
  useEffect(() => (isKnown ? time('viewing') : undefined), [isKnown, time, exerciseId]);
  useEffect(
    () =>
      eventBus.subscribeAll({
        'save.image': () => log('savedPicture'),
        'answer.exercise': (answer) =>
          log('answered', {
            'Exercise Id': answer.exerciseId,
            'Question Id': answer.questionId ?? undefined,
            'Choice Id': answer.choiceId ?? undefined,
            'Is Compound': answer.isCompound,
            'Text Answer Word Count': wordCount(answer.textAnswer),
          }),
      }),
    [log],
  );
  return log;
}
