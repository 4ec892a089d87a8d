/*
 * Lets a teacher browse the plans of the selected interval by school year and, where a feature
 * flag allows it, export them together. The interval comes from the store and its display name
 * picks the plans to load; once the gate has the plans and the student groups, the years with
 * plans are worked out and one of them is shown. The list gets the plans of that year alone, while
 * the export gets those of the whole interval. Whether the export sheet is open is held here,
 * because the list's header opens it and the export itself closes it.
 */
import { pickBy } from 'es-toolkit';
import { useState } from 'react';
import { selectSchoolYear } from '@/actions/schoolYear';
import { requireRecord } from '@/common/invariant';
import { getOrganizationStudentGroupsResource } from '@/data/selectors/studentGroups';
import { getIntervalSyllabiIncludingEmptyResourceSelector } from '@/data/selectors/syllabi';
import { getSelectedSyllabusInterval } from '@/data/selectors/syllabusIntervals';
import { ResourceDependency } from '@/kit/gates/ResourceDependency';
import type { ScreenNavigator } from '@/kit/navigation';
import { getSyllabiForSchoolYear } from '@/model/syllabi/filters';
import { yearTagIds } from '@/model/tags/schoolYears';
import { useAppDispatch, useAppSelector, useFeature } from '@/store/hooks';
import { PlansExport } from './export/PlansExport';
import { PlanningIndex } from './PlanningIndex';

/** All plans of a teacher in the selected interval, one school year at a time. */
export function PlanningIndexScene({ navigator }: { navigator: ScreenNavigator }) {
  const dispatch = useAppDispatch();
  const interval = requireRecord(useAppSelector(getSelectedSyllabusInterval), 'syllabus interval is selected');
  const selectedSchoolYearId = useAppSelector((state) => state.selectedSchoolYearId);
  const canExport = useFeature('show-export-syllabus-button-in-teacher-planning-screen');
  // Stays outside the gate below, so the flag doesn't depend on the gate's children being mounted.
  const [isExportOpen, setExportOpen] = useState(false);
  // The gate's render function receives the loaded values under these same keys, so renaming one
  // here means renaming it there too.
  const resources = {
    syllabi: useAppSelector(getIntervalSyllabiIncludingEmptyResourceSelector(interval.displayName)),
    groupsById: useAppSelector(getOrganizationStudentGroupsResource),
  };
  const close = () => navigator.pop();
  return (
    <ResourceDependency leave="back" resources={resources}>
      {({ groupsById, syllabi }) => {
        // Keeps a year only if at least one plan belongs to it, so no tab leads to an empty list.
        const yearsToSelect = pickBy(yearTagIds, (id) => getSyllabiForSchoolYear(syllabi, id).length > 0);
        const ids = Object.values(yearsToSelect);
        // The year in the store may have no plans in this interval. With years a and b on offer
        // and c stored, a is shown, and the store keeps c until a tab is pressed. Without any
        // plans this is undefined and the list below gets an empty array.
        const selectedYearTagId = ids.find((id) => id === selectedSchoolYearId) ?? ids[0];
        return (
          <>
            <PlanningIndex
              interval={interval}
              onBack={close}
              onExport={canExport ? () => setExportOpen(true) : undefined}
              onSelectedYearChange={(id) => dispatch(selectSchoolYear(id))}
              onSyllabusPress={(syllabusId) => navigator.present({ screen: 'PlanningOverview', props: { syllabusId } })}
              selectedYearTagId={selectedYearTagId}
              syllabi={selectedYearTagId ? getSyllabiForSchoolYear(syllabi, selectedYearTagId) : []}
              yearsToSelect={yearsToSelect}
            />
            {canExport && (
              <PlansExport
                calendarYear={interval.calendarYear}
                groupsById={groupsById}
                isOpen={isExportOpen}
                onOpenChange={setExportOpen}
                syllabi={syllabi}
              />
            )}
          </>
        );
      }}
    </ResourceDependency>
  );
}
