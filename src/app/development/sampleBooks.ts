import { applyMiddleware, createStore } from 'redux';
import { checkExistentEmailAndPassword } from '@/actions/login';
import { platformUrl } from '@/common/addresses';
import { jsonXhr } from '@/data/network/xhr';
import { asSent, listOf } from '@/model/adapters/readers';
import type { Chapter } from '@/model/models/Chapter';
import { loadChapterPreview } from '@/offline/loadChapterPreview';
import { appReducer } from '@/store/appReducer';
import type { AppStore } from '@/store/configureStore';
import { createDeferredActions } from '@/store/deferredActions';

const password = 'beira-rio';

export interface SampleBooks {
  /** A store of its own: nothing here touches what the device keeps. */
  store: AppStore;
  chapters: Chapter[];
}

/** All chapters of the sample school, as one of its people may read them. */
export async function loadSampleBooks(username: string): Promise<SampleBooks> {
  const store = createStore(appReducer, undefined, applyMiddleware(createDeferredActions())) as AppStore;
  const session = await checkExistentEmailAndPassword(username, password);
  if (!session) throw new Error(`${username} is not known at the sample school`);
  const { user } = session;
  store.dispatch({ type: 'LOGIN_SUCCESS', data: user });
  const headers = { Accept: 'application/json', Authorization: user.token ?? '' };
  const readBooks = listOf(asSent<{ chapter_info: object }>);
  const books = readBooks(await jsonXhr(`${platformUrl}/collections`, { headers }));
  const ids = books.flatMap((book) => Object.keys(book.chapter_info));
  const chapters = await Promise.all(ids.map((chapterId) => loadChapterPreview(user, { chapterId, isDraft: false })));
  return { store, chapters };
}
