import { act, render } from '@testing-library/react-native';
import type { ComponentProps } from 'react';
import { Provider } from 'react-redux';
import { loginWithEmailAndPass } from '@/actions/login';
import { openApp } from '@/actions/testing/openApp';
import { fetchResources } from '@/data/resources/fetchResources';
import { getSyllabusResourceSelector } from '@/data/selectors/syllabus';
import { getRoleSyllabusIntervalsResource } from '@/data/selectors/syllabusIntervals';
import { NavigatorContext } from '@/kit/contexts/NavigatorContext';
import { OrientationProvider } from '@/kit/contexts/OrientationContext';
import type { ScreenNavigator } from '@/kit/navigation';
import { modifyCellsInPlace } from '@/model/adapters/cellPreparation';
import type { ChapterRecord } from '@/model/models/Chapter';
import { RNUtils } from '@/platform/RNUtils';
import type { AppStore } from '@/store/configureStore';
import { ChapterLectureContainer } from '../ChapterLectureContainer';

export type Opened = Partial<ComponentProps<typeof ChapterLectureContainer>>;

const place = { id: 'agua', collectionId: 'livro', versionId: 'v1' };

/** Each page has one box, with a paragraph for each of its texts. */
export const makeChapter = (pages: string[][], fields: Partial<ChapterRecord> = {}): ChapterRecord => ({
  ...place,
  title: 'A água',
  cards: pages.map((texts, page) => {
    const anchor = { chapterVersionId: place.versionId, cardId: `p${page}`, boxId: 'b' };
    const content = texts.map((text) => `<p>${text}</p>`).join('');
    return {
      id: anchor.cardId,
      boxes: [{ id: 'b', type: 'basic', cells: modifyCellsInPlace([{ id: 'c', type: 'TextCell', content }], anchor) }],
    };
  }),
  ...fields,
});

/** The reading screen of somebody of the sample school, with a chapter that is loaded already. */
export async function openReading(username: string, chapter: ChapterRecord | null) {
  jest.spyOn(RNUtils, 'getMonotonicClockTime').mockImplementation(async () => Date.now());
  const app = await openApp();
  const settle = () => act(app.settle);
  const left: string[] = [];
  const navigator = { pop: () => left.push('pop') } as Partial<ScreenNavigator> as ScreenNavigator;

  /** Signs somebody in, and loads what the home has loaded by the time that they read. */
  async function signIn(name: string) {
    await act(async () => {
      await app.dispatch(loginWithEmailAndPass(name, 'beira-rio'));
      await app.settle();
    });
    await act(async () => {
      const { user } = app.state();
      await fetchResources([getRoleSyllabusIntervalsResource(app.state())], app.dispatch, user);
      await fetchResources([getSyllabusResourceSelector(getSyllabusId())(app.state())], app.dispatch, user);
      await fetchResources([getSyllabusResourceSelector(getSyllabusId())(app.state())], app.dispatch, user);
    });
    if (chapter) load(chapter);
  }
  const getSyllabusId = () => app.state().syllabiResource.data?.[0]?.id ?? '';
  const load = (next: ChapterRecord) =>
    act(() => {
      app.dispatch({ type: 'CHAPTER_FOR_COLLECTION_RECEIVED', chapter: next, collectionId: place.collectionId });
    });

  const getElement = (props: Opened = {}, store: AppStore = app.store) => (
    <Provider store={store as never}>
      <OrientationProvider>
        <NavigatorContext value={navigator}>
          <ChapterLectureContainer
            chapterId={place.id}
            collectionId={place.collectionId}
            navigator={navigator}
            syllabusId={getSyllabusId()}
            {...props}
          />
        </NavigatorContext>
      </OrientationProvider>
    </Provider>
  );
  async function open(props?: Opened, store?: AppStore) {
    const view = render(getElement(props, store));
    await settle();
    return view;
  }
  await signIn(username);
  return { ...app, settle, signIn, load, open, getElement, left };
}

export type Reader = Awaited<ReturnType<typeof openReading>>;
