import { useContext, useEffect, useMemo, useRef, useState } from 'react';
import { cleanPreviousChapterAnswer, markChapterAnswerAsFinal } from '@/actions/answers/answers';
import { getChapterSolutions } from '@/data/selectors/chapterSolutions';
import { chapterAnswersByExerciseIdSelector } from '@/data/selectors/exercises';
import { getPracticeState } from '@/model/answers/getPracticeState';
import { isAnswerTextEmpty } from '@/model/answers/isAnswered';
import { fillWithSolution } from '@/model/exercises/fillWithSolution';
import type { Chapter } from '@/model/models/Chapter';
import type { ExerciseV2 } from '@/model/models/ExerciseV2';
import { loadChapterSolutions } from '@/offline/loadChapterSolutions';
import { useAppDispatch, useGetState } from '@/store/hooks';
import { triggerNotification } from '@/store/notifications/notification';
import { PlaceContext } from '@/ui/contexts/PlaceContext';
import { useLatest } from '@/ui/useLatest';
import type { AnswerFeedback } from './AnswerFeedbackModal';
import type { LogPractice } from './createPracticeLog';

interface Practised {
  chapter: Chapter;
  syllabusId?: string;
  exercises: readonly ExerciseV2[];
  /** Of the card in view. */
  index: number;
  turnTo(index: number): void;
  log: LogPractice;
}

/** What becomes of an exercise when its student confirms it, asks for its solution, or practises it again. */
export function usePractice(practised: Practised) {
  const dispatch = useAppDispatch();
  const getState = useGetState();
  const { close, isOnTop } = useContext(PlaceContext);
  const [solvedIds, setSolvedIds] = useState<ReadonlySet<string>>(() => new Set());
  /** Whose result stays in sight. On every other card what was finished is locked. */
  const [openId, setOpenId] = useState<string | null>(null);
  /** Its kind stays while it slides away. */
  const [feedback, setFeedback] = useState<{ type: AnswerFeedback; visible: boolean }>({
    type: 'wrong',
    visible: false,
  });
  const latest = useLatest({ ...practised, solvedIds, feedback });
  /** The exercise whose solution is waited for to judge it. Whatever else happens ends the waiting. */
  const judged = useRef<ExerciseV2>(undefined);
  useEffect(
    () => () => {
      judged.current = undefined;
    },
    [],
  );

  const acts = useMemo(() => {
    const getCurrent = () => latest.current.exercises[latest.current.index];
    const getPlace = () => {
      const { chapter, syllabusId } = latest.current;
      return syllabusId
        ? { chapterId: chapter.id, syllabusId }
        : { chapterId: chapter.id, collectionId: chapter.collectionId };
    };
    const getPractice = (exercise: ExerciseV2) => {
      const place = getPlace();
      const solution = getChapterSolutions(getState(), place)?.[exercise.id];
      const answers = chapterAnswersByExerciseIdSelector(getState(), place.chapterId);
      return getPracticeState(fillWithSolution(exercise, solution), answers);
    };
    const questionsOf = ({ id: exerciseId }: ExerciseV2) => ({
      activityId: latest.current.chapter.id,
      exerciseId,
      questionId: null,
    });
    const hide = () => setFeedback(({ type }) => ({ type, visible: false }));
    const show = (type: AnswerFeedback) => setFeedback({ type, visible: true });
    const setSolved = (exerciseId: string, isSolved: boolean) =>
      setSolvedIds(
        (before) => new Set([...before].filter((id) => id !== exerciseId).concat(isSolved ? exerciseId : [])),
      );

    async function judge(exercise: ExerciseV2) {
      judged.current = exercise;
      if (!getPractice(exercise).correctness) {
        const { chapter, syllabusId = '' } = latest.current;
        await dispatch(loadChapterSolutions(chapter, syllabusId));
      }
      if (judged.current !== exercise || !isOnTop()) return;
      judged.current = undefined;
      const { correctness } = getPractice(exercise);
      if (!correctness) dispatch(triggerNotification('Erro ao atualizar os dados.', 'error'));
      else if (correctness === 'wrongChoice') show('wrong');
      else show(exercise.id === latest.current.exercises.at(-1)?.id ? 'right-last-question' : 'right');
    }

    function turnTo(index: number) {
      if (index === latest.current.index) return;
      judged.current = undefined;
      setOpenId(null);
      latest.current.turnTo(index);
    }

    function solve() {
      const exercise = getCurrent();
      if (!exercise) return;
      judged.current = undefined;
      setSolved(exercise.id, true);
      setOpenId(exercise.id);
      dispatch(markChapterAnswerAsFinal(questionsOf(exercise)));
      latest.current.log('solved');
      hide();
    }

    return {
      turnTo,
      solve,
      hide,
      confirmChoice() {
        const exercise = getCurrent();
        if (!exercise) return;
        setOpenId(exercise.id);
        dispatch(markChapterAnswerAsFinal(questionsOf(exercise)));
        latest.current.log('checked');
        void judge(exercise);
      },
      /** The text was handed over in the same press: the store has it, and nothing that was drawn. */
      confirmEssay() {
        const exercise = getCurrent();
        if (!exercise) return;
        if (isAnswerTextEmpty(getPractice(exercise).text ?? '')) show('type-your-answer');
        else solve();
        latest.current.log('checked');
      },
      tryAgain() {
        const exercise = getCurrent();
        if (!exercise) return;
        judged.current = undefined;
        setSolved(exercise.id, false);
        dispatch(cleanPreviousChapterAnswer(questionsOf(exercise)));
        hide();
        latest.current.log('cleaned');
      },
      goToNext() {
        const { exercises, index, feedback } = latest.current;
        // Its button can still be pressed while the sheet slides away.
        if (feedback.visible && exercises[index + 1]) turnTo(index + 1);
        hide();
      },
      /** For readers who only read. */
      toggleSolution: (exerciseId: string) => setSolved(exerciseId, !latest.current.solvedIds.has(exerciseId)),
      /** After the last question practising is over, unless its solution was asked for. */
      leaveAfterLast() {
        const isSolved = latest.current.solvedIds.has(getCurrent()?.id ?? '');
        if (latest.current.feedback.type === 'right-last-question' && !isSolved) close();
      },
    };
  }, [close, isOnTop, dispatch, getState, latest]);

  return { solvedIds, openId, feedback, acts };
}
