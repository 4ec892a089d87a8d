import { act, fireEvent, render, screen } from '@testing-library/react-native';
import type { ComponentProps } from 'react';
import { StyleSheet } from 'react-native';
import { Provider } from 'react-redux';
import * as fetching from '@/data/resources/fetchResources';
import { NavigatorContext } from '@/kit/contexts/NavigatorContext';
import { OrientationProvider } from '@/kit/contexts/OrientationContext';
import type { Route, ScreenNavigator } from '@/kit/navigation';
import type { Chapter } from '@/model/models/Chapter';
import type { ExerciseSolution } from '@/model/records/exercise';
import type { Role } from '@/model/records/people';
import type { SyllabusInterval } from '@/model/records/syllabus';
import { makeInterval, makeSyllabus } from '@/model/syllabi/fixtures';
import * as chapterSolutions from '@/offline/loadChapterSolutions';
import { device } from '@/platform/pretend/pretend';
import type { AppAction } from '@/store/actionTable';
import { createTestStore, fetchOf, makeUser } from '@/store/fixtures';
import { ChapterExercisesContainer } from '../ChapterExercisesContainer';
import { makePractisedChapter, solutions } from './practisedChapter';

type Props = Partial<ComponentProps<typeof ChapterExercisesContainer>>;

interface Opened {
  chapter?: Chapter;
  roles?: Role[];
  interval?: SyllabusInterval | null;
  /** Whether students may practise with the chapter's exercises. */
  isPractised?: boolean;
  /** Whether the teacher has concluded the chapter. */
  isConcluded?: boolean;
  /** The solutions that the device has already. */
  held?: Record<string, ExerciseSolution>;
}

const syllabus = makeSyllabus({ id: 'syllabus', collectionId: 'book' });
/** The action that brings the solutions. They arrive apart from the chapter, for one syllabus. */
export const makeSolutions = (syllabusId: string, found = solutions) =>
  ({
    type: 'CHAPTER_EXERCISE_SOLUTIONS_RECEIVED',
    chapterId: 'chapter',
    syllabusId,
    exerciseSolutionById: found,
  }) as const;

/** Shows the questions of a chapter to somebody. Requests to the school fail. */
export async function openPractice(
  {
    chapter = makePractisedChapter(),
    roles = ['student'],
    interval = makeInterval(),
    held = solutions,
    isPractised = true,
    isConcluded = false,
  }: Opened = {},
  props: Props = {},
) {
  jest.useFakeTimers();
  jest.spyOn(fetching, 'fetchResources').mockResolvedValue(undefined);
  device.school(() => Response.error());
  const store = createTestStore();
  const user = makeUser({ roles });
  const known: AppAction[] = [
    { type: 'LOGIN_SUCCESS', data: user },
    {
      type: 'FEATURES_RECEIVED',
      featuresByMembershipId: { [user.membershipId]: isPractised ? [{ name: 'chapter-exercises-practice' }] : [] },
    },
    ...(interval ? [{ type: 'SELECT_SYLLABUS_INTERVAL', interval } as const] : []),
    ...fetchOf('syllabiResource', {}).done([syllabus]),
    ...fetchOf('tagsResource', {}).done({}),
    ...fetchOf('organizationStudentGroupsResource', {}).done([]),
    { type: 'CHAPTER_FOR_COLLECTION_RECEIVED', collectionId: 'book', chapter },
    makeSolutions(syllabus.id, held),
    ...(isConcluded && interval
      ? fetchOf('chapterSummariesResource', { syllabusInterval: interval }).done({
          syllabus: { chapter: { chapterProgresses: [{ checkOutDate: new Date() }] } },
        } as never)
      : []),
  ];
  for (const action of known) store.dispatch(action);

  /** What happens when the solutions are asked for again. At first nothing: they do not come. */
  let answer = async () => {};
  jest.spyOn(chapterSolutions, 'loadChapterSolutions').mockReturnValue(() => answer());

  const opened: (Route | 'pop')[] = [];
  const navigator = {
    present: (route: Route) => opened.push(route),
    pop: () => opened.push('pop'),
  } as unknown as ScreenNavigator;
  render(
    <Provider store={store as never}>
      <OrientationProvider>
        <NavigatorContext value={navigator}>
          <ChapterExercisesContainer
            chapterId={chapter.id}
            initialExerciseId="e0"
            navigator={navigator}
            syllabusId={syllabus.id}
            {...props}
          />
        </NavigatorContext>
      </OrientationProvider>
    </Provider>,
  );
  /** Waits in two parts: a press counts in the next frame, and the movement that it begins comes after that. */
  async function pass(ms = 1000) {
    for (const part of [20, ms]) await act(() => jest.advanceTimersByTimeAsync(part));
  }
  await pass();
  return {
    ...store,
    opened,
    pass,
    answerSolutions(next: typeof answer) {
      answer = next;
    },
    async press(text: string) {
      fireEvent.press(screen.queryAllByLabelText(text)[0] ?? screen.getAllByText(text)[0]);
      await pass();
    },
    async turnTo(place: number) {
      const pager = screen.getByTestId('pager');
      const x = place * StyleSheet.flatten(pager.props.style).width;
      fireEvent(pager, 'scrollBeginDrag');
      fireEvent(pager, 'momentumScrollEnd', { nativeEvent: { contentOffset: { x, y: 0 } } });
      await pass();
    },
  };
}
