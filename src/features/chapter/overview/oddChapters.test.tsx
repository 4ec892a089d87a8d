import { act, fireEvent, screen } from '@testing-library/react-native';
import { Image } from 'react-native';
import { stopClock } from '@/actions/testing/openApp';
import { getSelectedSyllabusInterval } from '@/data/selectors/syllabusIntervals';
import type { ChapterRecord } from '@/model/models/Chapter';
import { fetchOf } from '@/store/fixtures';
import { openChapter } from './testing';

// The clock stands at ten on a Tuesday.
beforeEach(() => {
  stopClock();
  jest.spyOn(Image, 'getSize').mockReturnValue(undefined as never);
});
afterEach(() => jest.useRealTimers());

const long = 'Água '.repeat(60);
const video = { id: 'v', title: 'Sem mais', source: 'YouTube', url: 'https://videos.example/v' };
const odd: Record<string, Partial<ChapterRecord>> = {
  'without a picture': { thumbnail: null },
  'without a subject': { classifications: null, subject: undefined },
  'without topics or skills': { termsAndConcepts: undefined, bnccSkillIds: undefined },
  'with a title of 300 letters': { title: long, termsAndConcepts: [long, long] },
  'without any page': { cards: [], cardDivisions: null },
  'without exercises or videos': { classroomExercises: null, exclusiveExercises: null, curatedVideos: undefined },
  'with a video of which little is known': {
    videos: [video as never],
    curatedVideos: [{ ...video, id: 'w' } as never],
  },
};

it.each(['Misturas por toda parte', 'Água debaixo da terra'])('opens "%s" whatever it lacks', async (title) => {
  const { chapterId, dispatch, opened, settle, state, syllabus } = await openChapter('caio', title);
  const collectionId = syllabus?.collectionId ?? '';
  const whole = state().chaptersByCollection[collectionId]?.[chapterId]?.object;
  if (!whole) throw new Error('The chapter has not come');
  for (const [name, fields] of Object.entries(odd)) {
    const chapter = { ...whole, ...fields };
    act(() => void dispatch({ type: 'CHAPTER_FOR_COLLECTION_RECEIVED', chapter, collectionId }));
    await settle();
    expect([name, screen.queryAllByText(chapter.title).length]).toEqual([name, 1]);
    fireEvent.press(screen.getAllByLabelText('Voltar à tela anterior')[0] ?? screen.root);
    expect(opened.splice(0)).toEqual([{ screen: 'Home' }]);
  }

  // The book no longer lists the chapter, and the school has no interval any more.
  const book = state().collections.objects[collectionId];
  if (!book) throw new Error('The book has not come');
  act(() => {
    dispatch({ type: 'COLLECTIONS_RECEIVED', collections: [{ ...book, chapterDescriptions: [] }] });
    for (const action of fetchOf('syllabusIntervalsResource', {}).done([])) dispatch(action);
  });
  expect([
    state().collections.objects[collectionId]?.chapterDescriptions,
    getSelectedSyllabusInterval(state()),
  ]).toEqual([[], null]);
  await settle();
  fireEvent.press(screen.getAllByLabelText('Voltar à tela anterior')[0] ?? screen.root);
  expect(opened).toEqual([{ screen: 'Home' }]);
});
