import type { SegmentGroup } from '@/kit/contexts/SegmentContext';
import { isSchoolYearFromInitialSegment } from '@/model/tags/schoolYearSegmentUtils';
import { schoolYearSegmentIdByYearId } from '@/model/tags/schoolYears';
import { initialSegmentIds } from '@/model/tags/segments';
import type { AppState } from '@/store/appReducer';
import { isFeatureEnabled } from '@/store/features/isFeatureEnabled';
import type { Resource } from '../resources/Resource';
import { getChapterDescriptionFromCollection } from './collections';
import { getReadersActivityResource } from './listedActivity';
import { getSelectedSyllabusInterval } from './syllabusIntervals';
import { getSyllabiResource } from './syllabusResources';

/** What decides the segment group of a screen: the first of these that is given, else the signed-in user. */
export interface SegmentSource {
  fromSegmentGroup?: { segmentGroup: SegmentGroup };
  fromSyllabusId?: { syllabusId: string };
  fromChapterAndCollectionIds?: { chapterId: string; collectionId?: string };
  fromActivityId?: { activityId: string; syllabusId?: string };
  fromSchoolYearSegmentId?: { schoolYearSegmentId?: string | null };
}

const isInitialSegment = (id?: string | null) => initialSegmentIds.includes(id ?? '');

const findSyllabus = (state: AppState, syllabusId: string) =>
  getSyllabiResource(state).data?.find(({ id }) => id === syllabusId);

const isSyllabusInitial = (state: AppState, syllabusId: string) =>
  isSchoolYearFromInitialSegment(findSyllabus(state, syllabusId)?.schoolYearId ?? '');

function isActivityInitial(state: AppState, { activityId, syllabusId }: { activityId: string; syllabusId?: string }) {
  const activity = getReadersActivityResource(state, activityId)?.data;
  if (!activity) return false;
  const [chapterId] = activity.chapterIds;
  const collectionId = findSyllabus(state, syllabusId ?? activity.syllabusId)?.collectionId;
  return chapterId && collectionId && state.collections.objects[collectionId]
    ? isInitialSegment(getChapterDescriptionFromCollection(state, { chapterId, collectionId })?.schoolYearSegmentId)
    : isSyllabusInitial(state, activity.syllabusId);
}

/**
 * Whether the user sees the app for small pupils. Their tags decide; without tags, the `schoolYearId` of the selected
 * interval; without that, their syllabi, which must all be for small pupils.
 */
function isUserInitial(state: AppState) {
  const { tagIds } = state.user;
  if (tagIds.length > 0) {
    return isSchoolYearFromInitialSegment(tagIds.find((id) => id in schoolYearSegmentIdByYearId) ?? '');
  }
  const schoolYearId = getSelectedSyllabusInterval(state)?.schoolYearId;
  if (schoolYearId) return isSchoolYearFromInitialSegment(schoolYearId);
  const syllabi = getSyllabiResource(state).data ?? [];
  return syllabi.length > 0 && syllabi.every((syllabus) => isSchoolYearFromInitialSegment(syllabus.schoolYearId));
}

const isSwitchedOff = (state: AppState) => isFeatureEnabled(state, 'initial-segments/disable-all-features');

function isInitial(state: AppState, source: SegmentSource): boolean {
  if (isSwitchedOff(state)) return false;
  if (source.fromSegmentGroup) return source.fromSegmentGroup.segmentGroup === 'initial';
  if (source.fromSyllabusId) return isSyllabusInitial(state, source.fromSyllabusId.syllabusId);
  if (source.fromChapterAndCollectionIds) {
    const { chapterId, collectionId = '' } = source.fromChapterAndCollectionIds;
    return isInitialSegment(
      getChapterDescriptionFromCollection(state, { chapterId, collectionId })?.schoolYearSegmentId,
    );
  }
  if (source.fromActivityId) return isActivityInitial(state, source.fromActivityId);
  return source.fromSchoolYearSegmentId
    ? isInitialSegment(source.fromSchoolYearSegmentId.schoolYearSegmentId)
    : isUserInitial(state);
}

export const getSegmentGroup = (state: AppState, source: SegmentSource): SegmentGroup =>
  isInitial(state, source) ? 'initial' : 'final';

/** What must be loaded before the segment group is known. */
export function getSegmentResources(state: AppState, source: SegmentSource): Resource[] {
  if (source.fromSegmentGroup || source.fromChapterAndCollectionIds || source.fromSchoolYearSegmentId) return [];
  if (isSwitchedOff(state)) return [];
  const syllabi = getSyllabiResource(state);
  if (source.fromSyllabusId || !source.fromActivityId) return [syllabi];
  const activity = getReadersActivityResource(state, source.fromActivityId.activityId);
  // The group only changes how a screen looks: an activity that fails to load must not keep a student out of an exam.
  const isGivenUp = !activity || (state.user.isStudent() && activity.status.endsWith('_error'));
  return isGivenUp ? [syllabi] : [syllabi, activity];
}
