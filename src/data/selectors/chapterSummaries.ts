import { mapValues, sortBy } from 'es-toolkit';
import { weakMapMemoize } from 'reselect';
import type { SyllabusInterval } from '@/model/records/syllabus';
import { getStudentGroupShortName } from '@/model/tags/tagUtils';
import { createResourceJoiner } from '../resources/createResourceJoiner';
import { createResourceWrapper } from '../resources/createResourceWrapper';
import { getOrganizationStudentGroupsResource } from './studentGroups';
import { getTagsResource } from './tags';

/** Keyed by syllabus id, then by chapter id. */
export const getChapterSummariesResourceSelector = weakMapMemoize((syllabusInterval: SyllabusInterval) =>
  createResourceWrapper(
    'chapterSummariesResource',
    { syllabusInterval },
    (state) => state.chapterSummariesResource[syllabusInterval.displayName],
  ),
);

/** The same, but each of the `chapterProgresses` has the name of its class, and they are sorted by these names. */
export const getChapterSummariesWithTagNamesResourceSelector = weakMapMemoize((syllabusInterval: SyllabusInterval) =>
  createResourceJoiner(
    'chapterSummariesWithTags',
    { syllabusInterval },
    [getTagsResource, getOrganizationStudentGroupsResource, getChapterSummariesResourceSelector(syllabusInterval)],
    (tagsById, groupsById, summaries) =>
      mapValues(summaries, (ofSyllabus) =>
        mapValues(ofSyllabus, (summary) => {
          const named = summary.chapterProgresses.map((progress) => {
            const tags = (progress.tagIds ?? []).map((id) => tagsById[id]);
            const group = progress.studentGroupId ? groupsById[progress.studentGroupId] : null;
            return { ...progress, tags, groupName: getStudentGroupShortName(tags, group) };
          });
          return { ...summary, chapterProgresses: sortBy(named, ['groupName']) };
        }),
      ),
  ),
);

/** Keyed by chapter id; no data when the syllabus has no summaries. */
export const getSyllabusChapterSummariesResourceSelector = weakMapMemoize(
  (syllabusInterval: SyllabusInterval, syllabusId: string) =>
    createResourceJoiner(
      'syllabusChapterSummaries',
      { syllabusInterval },
      [getChapterSummariesResourceSelector(syllabusInterval)],
      (summaries) => summaries[syllabusId],
    ),
);

export const getCoordinatorSyllabusChapterSummariesResourceSelector = weakMapMemoize((syllabusId: string) =>
  createResourceWrapper(
    'syllabusChapterSummariesResource',
    { syllabusId },
    (state) => state.syllabusChapterSummariesResource[syllabusId],
  ),
);

export const getChapterProgressesResourceSelector = weakMapMemoize(
  (chapterId: string, syllabusId: string, syllabusInterval: SyllabusInterval) =>
    createResourceJoiner(
      'chapterProgresses',
      { chapterId, syllabusId, syllabusInterval },
      [getChapterSummariesResourceSelector(syllabusInterval)],
      (summaries) => summaries[syllabusId]?.[chapterId]?.chapterProgresses ?? [],
    ),
);

export const getCoordinatorChapterProgressesResourceSelector = weakMapMemoize((chapterId: string, syllabusId: string) =>
  createResourceJoiner(
    'chapterProgresses',
    { chapterId, syllabusId },
    [getCoordinatorSyllabusChapterSummariesResourceSelector(syllabusId)],
    (summaries) => summaries[chapterId]?.chapterProgresses ?? [],
  ),
);
