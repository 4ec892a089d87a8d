import { resumeSync } from '@/actions/activities/activitySync';
import { syncChapterAnswers } from '@/actions/answers/chapterAnswersSync';
import { repeatHandIns } from '@/actions/answers/repeatHandIns';
import { watchExams } from '@/actions/answers/watchExams';
import { syncChapterHighlights } from '@/actions/highlights';
import { repeat } from '@/platform/appState';
import type { AppStore } from '@/store/configureStore';
import type { Deferred } from '@/store/deferredActions';
import { followLine } from '@/store/followLine';
import { repeatSteps, watchSteps } from './watchSteps';

export interface SyncOptions {
  /** The app sends by itself: it looks first what the school holds. */
  isResumed?: boolean;
}

/** What the app sends by itself, after a look at what the school holds. Never rejects. */
export const repeatUnsent = (): Deferred<Promise<void>> => async (dispatch, getState) => {
  if (!getState().connectionStatus.isOnline) return;
  const isResumed = true;
  await Promise.allSettled([
    dispatch(syncChapterAnswers({ isResumed })),
    dispatch(syncChapterHighlights({ isResumed })),
    dispatch(repeatHandIns()),
    // What classes get is no draft any more.
    dispatch(repeatSteps()).then(() => dispatch(resumeSync())),
  ]);
};

/** A bad line may fail the look at what the school holds, and nobody is told when it gets better. */
const halfAnHour = 30 * 60_000;

/** Begins again when the line returns, when a lost request can arrive no more, and from time to time. */
export function watchUnsent(store: AppStore): void {
  const { dispatch, getState, subscribe } = store;
  watchExams(store);
  watchSteps(store);
  const begin = () => dispatch(repeatUnsent());
  repeat(halfAnHour, begin);
  followLine(store, (isOnline) => isOnline && begin());
  let { writes } = getState();
  subscribe(() => {
    const before = writes;
    writes = getState().writes;
    if (writes === before) return;
    if (Object.entries(writes).some(([place, one]) => one.isOver && !before[place]?.isOver)) begin();
  });
}
