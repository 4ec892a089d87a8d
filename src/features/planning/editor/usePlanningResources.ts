import { notEmpty } from '@/common/utils';
import { getChapterSummariesWithTagNamesResourceSelector } from '@/data/selectors/chapterSummaries';
import { getCollectionsWithSubjectsResource } from '@/data/selectors/collectionResources';
import { getSyllabusWithTagsResourceSelector } from '@/data/selectors/syllabus';
import { getSchoolPlannedWeeksResource, getSchoolYearSegmentsResource } from '@/data/selectors/syllabusResources';
import {
  getSchoolYearIdByChapterIdFromSyllabusResourceSelector,
  getSyllabusSuggestionFromSyllabusResourceSelector,
} from '@/data/selectors/syllabusSuggestions';
import { getTagsResource } from '@/data/selectors/tags';
import { checkedResource, type FetchedData } from '@/kit/gates/resourceSpecs';
import type { SyllabusInterval } from '@/model/records/syllabus';
import { useAppSelector } from '@/store/hooks';

/** All that the editor of a plan shows or reckons with. */
export const usePlanningResources = (syllabusId: string, interval: SyllabusInterval) => ({
  /** The plan as the school holds it. */
  stored: checkedResource(useAppSelector(getSyllabusWithTagsResourceSelector(syllabusId)), notEmpty),
  summaries: useAppSelector(getChapterSummariesWithTagNamesResourceSelector(interval)),
  segments: useAppSelector(getSchoolYearSegmentsResource),
  /** From which the plan was made. */
  suggestion: useAppSelector(getSyllabusSuggestionFromSyllabusResourceSelector(syllabusId)),
  schoolYearIdByChapterId: useAppSelector(getSchoolYearIdByChapterIdFromSyllabusResourceSelector(syllabusId)),
  plannedWeeks: useAppSelector(getSchoolPlannedWeeksResource),
  tagsById: useAppSelector(getTagsResource),
  collections: useAppSelector(getCollectionsWithSubjectsResource),
});

export type PlanningData = FetchedData<ReturnType<typeof usePlanningResources>>;
