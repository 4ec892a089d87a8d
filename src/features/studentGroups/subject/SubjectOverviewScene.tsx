/*
 * Joins two resources into the page of one subject: the suggestions say which chapters belong to
 * it, and the default collection holds their descriptions. Both have to be loaded before anything
 * is put together. `SubjectOverview` draws the result, and a pressed card opens the preview of
 * that chapter in the same collection.
 */
import { requireRecord } from '@/common/invariant';
import { getCollectionWithSubjectsResourceSelector } from '@/data/selectors/collectionResources';
import { getSelectedSyllabusInterval } from '@/data/selectors/syllabusIntervals';
import { getSyllabusSuggestionsWithSubjectResource } from '@/data/selectors/syllabusSuggestions';
import { ResourceDependency } from '@/kit/gates/ResourceDependency';
import type { ScreenNavigator } from '@/kit/navigation';
import { defaultContentCollection } from '@/model/chapters/collections';
import { getSubjectsWithSuggestedChapters } from '@/model/syllabi/suggestions';
import { getSchoolYearInfo } from '@/model/tags/schoolYearSegmentUtils';
import { useAppSelector } from '@/store/hooks';
import { SubjectOverview } from './SubjectOverview';

interface SubjectOverviewSceneProps {
  navigator: ScreenNavigator;
  subjectId: string;
}

/** The publisher's suggested chapters of one subject, for a student whose teachers have planned nothing yet. */
export function SubjectOverviewScene({ navigator, subjectId }: SubjectOverviewSceneProps) {
  // Required before the gate, and the intervals are not among the resources below, so an interval
  // must already be selected when this scene opens.
  const interval = requireRecord(
    useAppSelector(getSelectedSyllabusInterval),
    'Expected a syllabus interval to be selected',
  );
  const resources = {
    suggestions: useAppSelector(getSyllabusSuggestionsWithSubjectResource),
    collection: useAppSelector(getCollectionWithSubjectsResourceSelector(defaultContentCollection)),
  };
  const { schoolYearId } = interval;
  const close = () => navigator.pop();
  return (
    <ResourceDependency leave="back" resources={resources}>
      {({ suggestions, collection }) => {
        // An interval without a school year has no suggestions to look up, so the list of subjects
        // is empty.
        const subjects = schoolYearId
          ? getSubjectsWithSuggestedChapters(suggestions, schoolYearId, defaultContentCollection)
          : [];
        // Undefined if the subject has no suggestions. The page then shows an empty list and the
        // header goes without a colour.
        const subject = subjects.find(({ id }) => id === subjectId);
        // The order is that of the subject's `chapterIds`, not of the collection. Ids that are
        // unknown or unpublished drop out: for b, a, c with a unpublished, the page lists b and c
        // as 1 and 2.
        return (
          <SubjectOverview
            chapters={(subject?.chapterIds ?? []).flatMap((chapterId) =>
              (collection?.chapterDescriptions ?? []).filter(({ id, published }) => id === chapterId && published),
            )}
            color={subject?.color}
            onBackButtonPress={close}
            onChapterCardSelected={(chapterId) =>
              navigator.push({
                screen: 'PreviewChapterVersionOverview',
                props: { chapterId, collectionId: defaultContentCollection },
              })
            }
            title={`${subject?.name ?? ''} ${getSchoolYearInfo(schoolYearId ?? undefined)}`}
          />
        );
      }}
    </ResourceDependency>
  );
}
