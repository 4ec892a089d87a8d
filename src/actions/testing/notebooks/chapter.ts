import { saveChapterAnswer } from '@/actions/answers/answers';
import { loadChapterAnswers, syncChapterAnswers } from '@/actions/answers/chapterAnswersSync';
import { getMyAnswer } from '@/data/selectors/myAnswer';
import { isWaiting } from '@/store/answers/chapterAnswers';
import type { Line } from '../openLine';
import type { TestDevice } from '../TestDevice';
import { isAccepted, isSending, type Notebook } from './Notebook';

export function createChapter({ school }: Line): Notebook {
  const id = 'chapter';
  const getWaiting = ({ store }: TestDevice) => store.getState().chapterAnswers.filter(isWaiting);
  return {
    id,
    name: id,
    open: ({ store }) => store.dispatch(loadChapterAnswers(id)),
    write: ({ store }, question, content) =>
      store.dispatch(saveChapterAnswer({ activityId: id, ...question, ...content })),
    read: ({ store }, question) => getMyAnswer(store.getState(), { ...question, chapterId: id })?.textAnswer,
    sync: ({ store }) => store.dispatch(syncChapterAnswers()),
    refresh: ({ store }) => store.dispatch(loadChapterAnswers(id)).catch(() => undefined),
    isWaiting: (device) => isSending(device) || getWaiting(device).length > 0,
    isAccepted: (device) => !isSending(device) && getWaiting(device).every(isAccepted),
    getHeld: () => school.state.chapterAnswers,
  };
}
