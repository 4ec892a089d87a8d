import { services } from '@/common/settings';
import { User } from '@/model/models/User';
import { makeInterval } from '@/model/syllabi/fixtures';
import { device } from '@/platform/pretend/pretend';
import { resourceConfigs } from './resourceConfigs';
import { getSample, sampleFetches, sampleNames, teacher } from './testing/sampleFetches';

const openToAll = ['collectionChapterMappingsResource', 'orderedCollectionIdsResource'];
/** These accept any reply: the first only becomes true or false, the second is kept as it was sent. */
const readsAnything = ['onboardingStatusResource', 'collectionChapterMappingsResource'];

const received: Request[] = [];
const answerWith = (answer: () => Response) =>
  device.school((request) => {
    received.push(request);
    return answer();
  });
const json = (body: unknown, status = 200) => new Response(JSON.stringify(body), { status });
const schoolOrigin = services.platformUrl.replace(/platform$/, '');

beforeEach(() => {
  received.length = 0;
});

test.each(sampleNames)('%s asks its service and reads the reply', async (name) => {
  const { request, body, reply, data } = sampleFetches[name];
  answerWith(() => json(reply));
  const result = await getSample(name);
  const [sent] = received;
  expect(`${sent?.method} ${decodeURIComponent(sent?.url ?? '').replace(schoolOrigin, '')}`).toBe(
    decodeURIComponent(request),
  );
  expect(sent?.body ? await sent.json() : undefined).toEqual(body);
  expect(sent?.headers.get('Authorization')).toBe(openToAll.includes(name) ? null : 'Bearer t');
  expect({ data: result }).toMatchObject({ data });
});

test.each(sampleNames)('%s says of a failure whether it may pass', async (name) => {
  const outcomes: [type: string, () => Response][] = [
    ['transient_error', () => json({}, 404)],
    ['transient_error', () => json({}, 500)],
    ['transient_error', () => new Response('<html>')],
    ['transient_error', () => Response.error()],
  ];
  if (!readsAnything.includes(name)) outcomes.push(['permanent_error', () => json('unreadable')]);
  for (const [type, answer] of outcomes) {
    answerWith(answer);
    await expect(getSample(name)).rejects.toMatchObject({ type });
  }
  device.school(undefined);
  await expect(getSample(name)).rejects.toMatchObject({
    type: 'transient_error',
    error: new TypeError('Network request failed'),
  });
});

test('signed out, only what is open to all is asked for', async () => {
  answerWith(() => json([]));
  const outcomes = await Promise.allSettled(sampleNames.map((name) => getSample(name, User.load({}))));
  expect(received.map(({ url }) => url.replace(schoolOrigin, '')).sort()).toEqual([
    'cdn/defaultCollectionChapterMappings.json',
    'cdn/orderedCollectionIds.json',
  ]);
  const refused = outcomes.filter((outcome) => outcome.status === 'rejected').map(({ reason }) => reason.type);
  expect(refused).toEqual(sampleNames.slice(openToAll.length).map(() => 'dependency_not_ready'));
});

test('drafts are listed for the current interval only', async () => {
  answerWith(() => json({ results: [] }));
  const current = makeInterval({ startDate: new Date(Date.now() - 1000), endDate: new Date(Date.now() + 100_000) });
  await resourceConfigs.activitiesResource.getter(teacher, { syllabusInterval: current }, [], { status: 'initial' });
  expect(received[0]?.url).toContain('exclude_drafts=false');
});

test('a student is offered the suggestions of the default content', async () => {
  answerWith(() => json([]));
  await getSample('syllabusSuggestionsResource', User.load({ token: 'Bearer t', roles: ['student'] }));
  expect(received[0]?.url).toContain('/syllabus_suggestions/v3?collection_id=62bcce36ff4e1bc34b13191c');
});

test('only newer ratings are asked for and join those held', async () => {
  const rating = (key: string, value: boolean, updatedAt?: string) => ({
    type: 'videoRating',
    key,
    rating: value,
    updatedAt,
  });
  const held = { videoRating: { 's/c/a': rating('s/c/a', true, '2026-02-01'), 's/c/b': rating('s/c/b', true) } };
  const changed = { type: 'video_rating', key: 's/c/a', rating: false, updated_at: '2026-03-01' };
  answerWith(() => json([null, { ...changed, key: null }, { ...changed, type: 'newer' }, changed]));
  const ratings = await getSample('ratingsResource', teacher, held);
  expect(received[0]?.url).toContain('last_updated_at=2026-02-01');
  expect(ratings).toMatchObject({ videoRating: { 's/c/a': { rating: false }, 's/c/b': { rating: true } } });
});
