/*
 * Finds the records for one class in one subject and hands them to `StudentGroupOverview`. Loading
 * goes in two steps: the outer component waits for the intervals, and the inner one then fetches
 * the syllabi of the selected interval, together with the classes and tags. The props say where to
 * begin; once the user picks something in the `ClassSelector`, `chosen` takes their place, the
 * resources are checked against the new ids, and the records are looked up again.
 */
import { useState } from 'react';
import { requireRecord } from '@/common/invariant';
import { getJoinedStudentGroupsResource, getOrganizationStudentGroupsResource } from '@/data/selectors/studentGroups';
import { getIntervalSyllabiResourceWithTagsSelector } from '@/data/selectors/syllabi';
import { getRoleSyllabusIntervalsResource, getSelectedSyllabusInterval } from '@/data/selectors/syllabusIntervals';
import { getTagsResource } from '@/data/selectors/tags';
import { ResourceDependency } from '@/kit/gates/ResourceDependency';
import { checkedResource } from '@/kit/gates/resourceSpecs';
import type { ScreenNavigator } from '@/kit/navigation';
import type { SyllabusInterval } from '@/model/records/syllabus';
import type { TagData } from '@/model/records/tags';
import { type ClassChoice, findInitialStudentGroup } from '@/model/studentGroups/classOptions';
import { useAppSelector, useIsStudent } from '@/store/hooks';
import { SegmentContextProvider } from '@/ui/syllabi/SegmentContextProvider';
import { useOtherYearView } from '@/ui/syllabi/useOtherYearView';
import { ClassSelector } from './ClassSelector';
import { StudentGroupOverview } from './StudentGroupOverview';

interface StudentGroupOverviewScreenProps {
  navigator: ScreenNavigator;
  initialSyllabusId: string;
  /**
   * With neither an id nor tags, `findInitialStudentGroup` is left to pick a class from the
   * syllabus.
   */
  initialStudentGroupId?: string;
  /** Identifies the class where there is no id. */
  initialStudentGroupTags?: TagData[];
  initialTabKey?: string;
}

/** One class in one subject. In the header the user can switch to another class or subject. */
export function StudentGroupOverviewScreen(props: StudentGroupOverviewScreenProps) {
  const intervals = useAppSelector(getRoleSyllabusIntervalsResource);
  // Read outside the gate but required only inside it, since there may be no selected interval
  // until the list has arrived. An empty list still ends in `requireRecord`.
  const interval = useAppSelector(getSelectedSyllabusInterval);
  return (
    <ResourceDependency resources={{ intervals }} leave="back">
      {() => (
        <ClassOfInterval {...props} interval={requireRecord(interval, 'Expected a syllabus interval to be selected')} />
      )}
    </ResourceDependency>
  );
}

/**
 * A component of its own because the syllabi selector needs the interval's name, and hooks can't
 * be called inside the render function of a `ResourceDependency`.
 */
function ClassOfInterval({
  navigator,
  interval,
  initialSyllabusId,
  initialStudentGroupId,
  initialStudentGroupTags,
  initialTabKey,
}: StudentGroupOverviewScreenProps & { interval: SyllabusInterval }) {
  // Null until the user chooses. A choice names both the syllabus and the class, so the two ids
  // below change together.
  const [chosen, choose] = useState<ClassChoice | null>(null);
  const isStudent = useIsStudent();
  const syllabi = useAppSelector(getIntervalSyllabiResourceWithTagsSelector(interval.displayName));
  // Students choose among the classes they have joined, others among those of the whole
  // organization.
  const groups = useAppSelector(isStudent ? getJoinedStudentGroupsResource : getOrganizationStudentGroupsResource);
  const tags = useAppSelector(getTagsResource);
  const syllabusId = chosen?.syllabusId ?? initialSyllabusId;
  const renderMissing = useOtherYearView(syllabusId, () => navigator.pop());
  const studentGroupId = chosen?.studentGroupId ?? initialStudentGroupId;
  // The checks tell the gate whether a list holds what is wanted. Without a class id there is
  // nothing to look for, so any list of classes passes, and the lookup below decides.
  const resources = {
    syllabi: checkedResource(syllabi, (all) => all.some(({ id }) => id === syllabusId)),
    // A student may have come into the class since the list was fetched: a list without the class is fetched anew.
    groups: checkedResource(groups, (byId) => !studentGroupId || studentGroupId in byId),
    tags,
  };
  return (
    <ResourceDependency resources={resources} leave="back" renderMissing={renderMissing}>
      {(data) => {
        const syllabus = requireRecord(
          data.syllabi.find(({ id }) => id === syllabusId),
          'Expected the syllabus to be found',
        );
        // An empty list of tags is not the same as none: it matches no class and ends in the
        // missing record view, while undefined lets a class be picked.
        const studentGroup = requireRecord(
          findInitialStudentGroup(syllabus, data.groups, { id: studentGroupId, tags: initialStudentGroupTags }),
          'Expected the class to be found',
        );
        // Takes the current id, not the initial one, so that the segment `StudentGroupOverview`
        // reads from the context changes with the subject.
        return (
          <SegmentContextProvider fromSyllabusId={{ syllabusId }}>
            <StudentGroupOverview
              navigator={navigator}
              initialTabKey={initialTabKey}
              initialSyllabusId={initialSyllabusId}
              syllabus={syllabus}
              studentGroup={studentGroup}
              tagsById={data.tags}
              header={
                <ClassSelector
                  navigator={navigator}
                  syllabi={data.syllabi}
                  studentGroupsById={data.groups}
                  syllabus={syllabus}
                  studentGroup={studentGroup}
                  onChoose={choose}
                />
              }
            />
          </SegmentContextProvider>
        );
      }}
    </ResourceDependency>
  );
}
