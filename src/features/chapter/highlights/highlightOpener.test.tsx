import { act } from '@testing-library/react-native';
import { openSignedIn } from '@/app/testing/openSignedIn';
import { requireRecord } from '@/common/invariant';
import { fetchResources } from '@/data/resources/fetchResources';
import { getReadersHighlightsResource } from '@/data/selectors/highlights/readersHighlights';
import type { Route } from '@/kit/navigation';
import { getSyllabusChapterIds } from '@/model/syllabi/chapterPlans';
import { HighlightOpenerScene } from './HighlightOpenerScene';

// Each target names just the fields that matter, since toMatchObject ignores the others.
test.each([
  ['its page', false, { screen: 'ChapterLecture', props: { selectedCardIndex: expect.any(Number) } }],
  ['the list of marks when its text is gone', true, { screen: 'ChapterOverview', props: { initialTab: 'highlights' } }],
])('a shared mark leads to %s', async (_, isTextGone, target) => {
  const app = await openSignedIn('lia');
  const { dispatch, school, state } = app;
  const mark = requireRecord(
    school.state.highlights.find(({ shared, anchors }) => shared && anchors.length > 0),
    'Nobody has shared a mark',
  );
  // Changed before the list is fetched, so that the app receives a content that it cannot find on
  // a page.
  if (isTextGone) mark.content = '<p>Um texto que nenhuma página deste capítulo tem, nem nunca teve.</p>';
  const list = getReadersHighlightsResource(state());
  await act(() => fetchResources(list ? [list] : [], dispatch, state().user, { force: true }));
  const syllabus = state().syllabiResource.data?.find((one) => getSyllabusChapterIds(one).includes(mark.chapter_id));

  const replaced: Route[] = [];
  // replace collects routes instead of moving, and the wait ends at once, as no navigation is
  // under way.
  const navigator = Object.assign(app.navigator, {
    replace: (route: Route) => void replaced.push(route),
    waitForPendingNavigations: async () => {},
  });
  const highlight = { id: mark.id, chapterId: mark.chapter_id };
  app.show(<HighlightOpenerScene highlight={highlight} navigator={navigator} syllabusId={syllabus?.id ?? ''} />);
  // Settles up to 20 times and stops at the first route. If none comes, the loop ends and the
  // check below fails on an empty list.
  for (let left = 20; left > 0 && replaced.length === 0; left -= 1) await app.settle();
  // toMatchObject wants arrays of equal length, so a second replacement would fail as well.
  expect(replaced).toMatchObject([target]);
  expect(replaced).toMatchObject([{ props: { initiallySelectedHighlightId: mark.id, chapterId: mark.chapter_id } }]);
});
