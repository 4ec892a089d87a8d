import type { DataOf, ParamsOf, ResourceName } from '@/data/resources/state/resourceTable';
import { makeActivity } from '@/model/activities/fixtures';
import type { CommentData, ExtraContentData } from '@/model/records/materials';
import { makeInterval } from '@/model/syllabi/fixtures';
import type { AppAction } from './actionTable';
import { fetchOf, play } from './fixtures';
import type { RootState } from './rootReducer';

const params = { syllabusInterval: makeInterval() };
const ofChapter = { syllabusId: 'syllabus', chapterId: 'chapter' };
const activity = (id: string) => makeActivity({ id });
const material = (id: string) => ({ ...ofChapter, id }) as ExtraContentData;
const comment = (commentId: string) => ({ commentId, commentThreadsResourceId: 'm', deleted: false }) as CommentData;
const thread = (studentGroupId: string, ...comments: CommentData[]) => ({
  ...{ syllabusId: 'syllabus', commentThreadsResourceId: 'm', studentGroupId },
  ...{ totalComments: comments.length, comments },
});

interface List {
  name: string;
  asked: AppAction;
  reply: AppAction;
  done: AppAction[];
  read(state: RootState): { data?: unknown; lastUpdated?: string } | undefined;
}
function list<N extends ResourceName>(name: N, of: ParamsOf<N>, data: DataOf<N>, read: List['read']): List {
  const { done, request, success } = fetchOf(name, of);
  return { name, asked: request, reply: success(data), done: done(data), read };
}

const byId = { old: activity('old'), gone: activity('gone') };
const materials = [material('old'), material('gone')];
const activities = [
  list('activitiesResource', params, byId, ({ activitiesResource }) => activitiesResource['2024']),
  list(
    'coordinatorActivitiesResource',
    { syllabusId: 'syllabus' },
    byId,
    ({ coordinatorActivitiesResource }) => coordinatorActivitiesResource.syllabus,
  ),
];
const contents = [
  list('allExtraContentsResource', params, materials, ({ allExtraContentsResource: all }) => all['2024']),
  list('syllabusExtraContents', ofChapter, materials, (state) => state.syllabusExtraContentsResource.syllabus),
  list('chapterExtraContents', ofChapter, materials, (state) => state.chapterExtraContents.syllabus?.chapter),
];
const threads = list(
  'commentThreadsByResourceIdResource',
  { syllabusId: 'syllabus', commentThreadsResourceId: 'm' },
  [thread('7A', comment('old'), comment('gone'))],
  ({ commentThreadsByResourceId }) => commentThreadsByResourceId.m,
);

const kept = (id: string) => ({ ...activity(id), status: 'SYNCED' as const });
const say = (studentGroupId: string): AppAction => ({
  type: 'CREATE_COMMENT_SUCCESS',
  commentToCreate: { id: 'new', commentThreadsResourceId: 'm', syllabusId: 'syllabus', text: '', studentGroupId },
  createdComment: comment('new'),
});

/** Writes, and the ids of the records that the lists hold after each, sorted. */
const writes: [string, List[], AppAction, string][] = [
  ['published', contents, { type: 'CREATE_EXTRA_CONTENT_SUCCESS', params, data: material('new') }, 'gone new old'],
  ['deleted', contents, { type: 'DELETE_EXTRA_CONTENT_SUCCESS', params, data: material('gone') }, 'old'],
  ['exported', activities, { type: 'ACTIVITY_EXPORT_SUCCESS', params, activities: [activity('new')] }, 'gone new old'],
  ['copied', activities, { type: 'CREATE_ACTIVITY_COPY_SUCCESS', params, activity: activity('new') }, 'gone new old'],
  [
    'sent',
    activities,
    { type: 'ACTIVITIES_UPSERT_SUCCESS', params, homeworks: [kept('new')], heldAtRequest: {} },
    'gone new old',
  ],
  ['deleted', activities, { type: 'ACTIVITY_DELETED', params, homework: activity('gone') }, 'old'],
  ['said', [threads], say('7A'), 'gone new old'],
  ['said first in its class', [threads], say('7B'), 'gone new old'],
];

const idsIn = (data: unknown) =>
  [...JSON.stringify(data).matchAll(/"(?:id|commentId)":"(old|gone|new)"/g)]
    .map(([, id]) => id)
    .sort()
    .join(' ');

describe.each(writes)('%s (%#)', (_, lists, write, ids) => {
  test.each(lists.map((one): [string, List] => [one.name, one]))(
    'while %s refreshes',
    (_name, { asked, reply, ...one }) => {
      const written = play([...one.done, asked, write]);
      expect(idsIn(one.read(written)?.data)).toBe(ids);
      const replied = play([reply], written);
      expect(idsIn(one.read(replied)?.data)).toBe(ids);
      // Without `lastUpdated` a list counts as old: whoever asks next gets what the service has by now.
      expect(one.read(replied)).not.toHaveProperty('lastUpdated');
    },
  );

  test.each(lists.map((one): [string, List] => [one.name, one]))(
    'while %s first loads',
    (_name, { asked, reply, read }) => {
      expect(read(play([asked, write, reply]))).toEqual({ status: 'initial' });
    },
  );
});
