import { render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { Provider } from 'react-redux';
import { createStore } from 'redux';
import * as fetching from '@/data/resources/fetchResources';
import type { SegmentSource } from '@/data/selectors/segmentGroup';
import { SegmentPicker } from '@/kit/contexts/SegmentContext';
import { makeInterval, makeSyllabus } from '@/model/syllabi/fixtures';
import { yearTagIds } from '@/model/tags/schoolYears';
import type { AppAction } from '@/store/actionTable';
import { appReducer } from '@/store/appReducer';
import { fetchOf, makeUser } from '@/store/fixtures';
import { SegmentContextProvider } from './SegmentContextProvider';

const [second, ninth] = [yearTagIds['2° ano'] ?? '', yearTagIds['9° ano'] ?? ''];
const syllabi = [
  makeSyllabus({ id: 'early', schoolYearId: second }),
  makeSyllabus({ id: 'late', schoolYearId: ninth }),
];
const interval = makeInterval();
const activities = fetchOf('studentActivitiesResource', { syllabusInterval: interval });

const user = makeUser();
const signedIn = (tagIds: string[] = []): AppAction => ({ type: 'LOGIN_SUCCESS', data: makeUser({ tagIds }) });
const loaded = [signedIn(), ...fetchOf('syllabiResource', {}).done(syllabi)];
const selected: AppAction = { type: 'SELECT_SYLLABUS_INTERVAL', interval };
const switchedOff: AppAction = {
  type: 'FEATURES_RECEIVED',
  featuresByMembershipId: { [user.membershipId]: [{ name: 'initial-segments/disable-all-features' }] },
};

test.each<[string, SegmentSource, AppAction[], string]>([
  ['a given group', { fromSegmentGroup: { segmentGroup: 'initial' } }, loaded, 'initial'],
  [
    'a given group, switched off',
    { fromSegmentGroup: { segmentGroup: 'initial' } },
    [signedIn(), switchedOff],
    'final',
  ],
  ['an early syllabus', { fromSyllabusId: { syllabusId: 'early' } }, loaded, 'initial'],
  ['an unknown syllabus', { fromSyllabusId: { syllabusId: 'gone' } }, loaded, 'final'],
  ['a syllabus on its way', { fromSyllabusId: { syllabusId: 'early' } }, [signedIn()], ''],
  ['a chapter without a collection', { fromChapterAndCollectionIds: { chapterId: 'c1' } }, loaded, 'final'],
  ['a student with an early year among the tags', {}, [...loaded, signedIn(['class', second])], 'initial'],
  ['a student with tags, but no year', {}, [...loaded, signedIn(['class'])], 'final'],
  ['syllabi of several segments', {}, loaded, 'final'],
  ['an activity while no school year is selected', { fromActivityId: { activityId: 'a1' } }, loaded, 'final'],
  [
    'an exam whose list cannot be loaded',
    { fromActivityId: { activityId: 'a1' } },
    [...loaded, selected, activities.request, activities.error],
    'final',
  ],
])('%s', (_, source, actions, group) => {
  jest.spyOn(fetching, 'fetchResources').mockResolvedValue(undefined);
  const store = createStore(appReducer, actions.reduce(appReducer, appReducer(undefined, { type: 'PRIME_STATE' })));
  render(
    <Provider store={store}>
      <SegmentContextProvider {...source}>
        <SegmentPicker InitialSegmentsChoice="initial" FinalSegmentsChoice="final">
          {(choice) => <Text>{choice}</Text>}
        </SegmentPicker>
      </SegmentContextProvider>
    </Provider>,
  );
  expect(
    screen
      .queryAllByText(/./)
      .map(({ props }) => props.children)
      .join(),
  ).toBe(group);
});
