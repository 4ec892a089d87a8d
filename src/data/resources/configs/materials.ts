/*
 * Describes the requests for extra contents, comment threads, portfolio posts and the onboarding
 * status. The params go into the address, and for the posts into the body too; an adapter then
 * reads the reply item by item, except for the onboarding status, which becomes a boolean.
 * Resources of one kind share a reader, so their data has the same form whichever way it was asked
 * for.
 */
import { platformUrl, vantelSusURL } from '@/common/addresses';
import { dayjs } from '@/common/dayjs';
import { path, query } from '@/data/network/address';
import { commentThreadsResourceAdapter } from '@/model/adapters/commentsAdapter';
import { extraContentAdapter } from '@/model/adapters/extraContentAdapter';
import { portfolioPostAdapter } from '@/model/adapters/portfolioPostAdapter';
import { listOf } from '@/model/adapters/readers';
import type { ResourceConfigs } from '../Resource';
import { xhrGetter } from '../xhrGetter';
import { intervalQuery } from './intervalQuery';
import { day, hour, minute } from './maxAges';

const readExtraContents = listOf(extraContentAdapter.fromRemote);
const readCommentThreads = listOf(commentThreadsResourceAdapter.fromRemote);

export const materials = {
  chapterExtraContents: {
    maxAge: hour,
    getter: xhrGetter({
      url: ({ syllabusId, chapterId }) =>
        platformUrl + path`/syllabi/${syllabusId}/chapters/${chapterId}/extra-contents/for-me`,
      transform: readExtraContents,
    }),
  },
  syllabusExtraContents: {
    maxAge: hour,
    getter: xhrGetter({
      url: ({ syllabusId }) => platformUrl + path`/syllabi/${syllabusId}/extra-contents/for-me`,
      transform: readExtraContents,
    }),
  },
  allExtraContentsResource: {
    maxAge: hour,
    getter: xhrGetter({
      url: ({ syllabusInterval: { startDate, endDate } }) => {
        // One day more: an announcement that a teacher begins on New Year's Eve, and sends after midnight, must still
        // be on the wall of its class.
        const nextDay = dayjs(endDate).add(1, 'day').toDate();
        // `add` returns a new object, so the end date in the params stays as it was. An interval
        // that ends on 31 December is asked for up to the same time on 1 January.
        return `${platformUrl}/extra-contents/all-syllabi${query(intervalQuery({ startDate, endDate: nextDay }))}`;
      },
      transform: readExtraContents,
    }),
  },
  commentThreadsMetadataBySyllabusIdResource: {
    maxAge: hour,
    getter: xhrGetter({
      // This covers the whole syllabus. The resource below narrows the same address to one
      // `resource_scope_id` and has a shorter `maxAge`, three minutes against an hour.
      url: ({ syllabusId }) => platformUrl + path`/syllabi/${syllabusId}/resource-threads` + query({ nr_comments: 5 }),
      transform: readCommentThreads,
    }),
  },
  commentThreadsByResourceIdResource: {
    maxAge: 3 * minute,
    getter: xhrGetter({
      url: ({ syllabusId, commentThreadsResourceId }) =>
        platformUrl +
        path`/syllabi/${syllabusId}/resource-threads` +
        query({ resource_scope_id: commentThreadsResourceId }),
      transform: readCommentThreads,
    }),
  },
  portfolioPostsByStudentMembershipIdResource: {
    maxAge: hour,
    getter: xhrGetter({
      url: ({ studentMembershipId }) => platformUrl + path`/portfolio_posts/${studentMembershipId}`,
      // The student is in the address and the syllabi are in the body, so two requests for one
      // student may differ in the body alone.
      body: ({ syllabusIds }) => ({ syllabus_ids: syllabusIds }),
      transform: listOf(portfolioPostAdapter.fromRemote),
    }),
  },
  onboardingStatusResource: {
    maxAge: day,
    getter: xhrGetter({
      // Of the reply only its truthiness is kept: null gives false, and an object, even an empty
      // one, gives true.
      url: ({ onboardingId }) => vantelSusURL + path`/my-data/${onboardingId}`,
      transform: Boolean,
    }),
  },
} satisfies ResourceConfigs;
