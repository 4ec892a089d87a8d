import { type NameConfig, track } from '@/common/reports/track';
import { getChapterSummariesResourceSelector } from '@/data/selectors/chapterSummaries';
import { getChapterDescriptionFromCollection } from '@/data/selectors/collections';
import { getSyllabusResourceSelector } from '@/data/selectors/syllabus';
import { getSelectedSyllabusInterval } from '@/data/selectors/syllabusIntervals';
import { EXTRA_CONTENT_EVENTS } from '@/model/materials/materialEvents';
import type { Attachment } from '@/model/records/attachment';
import type { AppState } from '@/store/appReducer';

type Place = { syllabusId: string; chapterId?: string | null };

export const toBoth = (name: string) => ({ Mixpanel: name, Intercom: name });

/** Finds the chapter's description in the index of its book: the chapter itself need not be loaded for that. */
export function getChapterOfMaterial(state: AppState, { syllabusId, chapterId }: Place) {
  const { collectionId = '' } = getSyllabusResourceSelector(syllabusId)(state).data ?? {};
  return chapterId ? getChapterDescriptionFromCollection(state, { chapterId, collectionId }) : undefined;
}

function describe(state: AppState, place: Place) {
  const chapter = getChapterOfMaterial(state, place);
  const syllabus = getSyllabusResourceSelector(place.syllabusId)(state).data;
  return { 'Chapter Title': chapter?.title, Subject: chapter?.subject?.name, Syllabus: syllabus?.title };
}

/** Reports an opened attachment to product analytics, and on the material's own page to customer messaging, too. */
export function trackOpenedAttachment(
  state: AppState,
  place: Place,
  { type }: Attachment,
  from: { 'Accessed From': string; 'Student Group'?: string },
  names: string | NameConfig = EXTRA_CONTENT_EVENTS.SyllabusExtraContentOpened,
) {
  const { Syllabus: syllabusName, ...chapter } = describe(state, place);
  track(names, {
    ...chapter,
    'Membership Id': state.user.membershipId,
    'Organization Id': state.user.organizationId,
    'Syllabus Id': place.syllabusId,
    'Syllabus Name': syllabusName,
    Type: type,
    ...from,
  });
}

/** Reports what somebody has `done` with a material. The event's name begins with "Extra Content - ". */
export const trackMaterial = (state: AppState, done: string, material: Place & { id: string }, more: object = {}) =>
  track(toBoth(`Extra Content - ${done}`), { ...describe(state, material), 'Extra Content ID': material.id, ...more });

export function trackOpenedChapter(state: AppState, syllabusId: string, chapterId: string) {
  const interval = getSelectedSyllabusInterval(state);
  const summaries = interval && getChapterSummariesResourceSelector(interval)(state).data;
  const progress = summaries?.[syllabusId]?.[chapterId]?.chapterProgresses[0];
  const { 'Chapter Title': title, Syllabus } = describe(state, { syllabusId, chapterId });
  track('Home - Open Chapter', {
    Syllabus,
    'Chapter Title': title,
    hasCheckIn: !!progress?.checkInDate,
    hasCheckOut: !!progress?.checkOutDate,
  });
}
