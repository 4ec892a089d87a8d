import { giveChoice } from '@/actions/answers/giveAnswer';
import { getMyChoiceId } from '@/data/selectors/myAnswer';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { type QuestionProps, ReadOnlyQuestion } from './ReadOnlyQuestion';

/** A question whose choice the signed-in student makes. */
export function AnswerableQuestion(props: QuestionProps) {
  const { exercise, question, activityId, chapterId, accessedFrom, canSelectChoice = false } = props;
  const { exerciseId, questions } = exercise;
  const place = { activityId, chapterId, exerciseId, questionId: question.questionId };
  const dispatch = useAppDispatch();
  return (
    <ReadOnlyQuestion
      {...props}
      // Once an activity has ended, nobody can choose any more, and only a choice that has reached the school counts.
      selectedChoiceId={useAppSelector((state) => getMyChoiceId(state, place, !canSelectChoice))}
      onChoiceSelected={(choiceId) => dispatch(giveChoice(place, choiceId, { questions, accessedFrom }))}
    />
  );
}
