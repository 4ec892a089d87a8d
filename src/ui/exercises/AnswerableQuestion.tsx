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
      // The screen closes the choices when an activity has ended.
      selectedChoiceId={useAppSelector((state) => getMyChoiceId(state, place, !canSelectChoice))}
      onChoiceSelected={(choiceId) => dispatch(giveChoice(place, choiceId, { questions, accessedFrom }))}
    />
  );
}
