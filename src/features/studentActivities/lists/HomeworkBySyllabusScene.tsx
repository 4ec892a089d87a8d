import { groupBy, mapValues } from 'es-toolkit';
import { useMemo, useState } from 'react';
import { requireRecord } from '@/common/invariant';
import { trackEvent } from '@/common/reports/trackEvent';
import { areObjectsShallowEqual } from '@/common/utils';
import { getActivityNotificationCountGetter } from '@/data/selectors/activityAnswers';
import { getStudentActivitiesResourceSelector } from '@/data/selectors/studentActivities';
import { getIntervalSyllabiResourceSelector } from '@/data/selectors/syllabi';
import { getSelectedSyllabusInterval } from '@/data/selectors/syllabusIntervals';
import { ResourceDependency } from '@/kit/gates/ResourceDependency';
import { checkedResource } from '@/kit/gates/resourceSpecs';
import type { ScreenNavigator } from '@/kit/navigation';
import { useWayOut } from '@/kit/useWayOut';
import { ACTIVITY_LISTING_EVENTS } from '@/model/activities/activityEvents';
import { getSyllabusEventProperties } from '@/model/activities/eventProperties';
import { orderByKnowledgeAreaAndTitle } from '@/model/syllabi/filters';
import { useAppSelector } from '@/store/hooks';
import { useOtherYearView } from '@/ui/syllabi/useOtherYearView';
import { HomeworkBySyllabusChrome } from './HomeworkBySyllabusChrome';
import { StudentGroupStudentActivityListContainer } from './StudentGroupStudentActivityListContainer';

interface HomeworkBySyllabusSceneProps {
  navigator: ScreenNavigator;
  initiallySelectedSyllabusId: string;
}

/** The activities of the selected interval, one syllabus at a time. */
export function HomeworkBySyllabusScene({ navigator, initiallySelectedSyllabusId }: HomeworkBySyllabusSceneProps) {
  const [selectedSyllabusId, select] = useState(initiallySelectedSyllabusId);
  const message = 'HomeworkBySyllabusScene requires a syllabusInterval to be selected';
  const interval = requireRecord(useAppSelector(getSelectedSyllabusInterval), message);
  const activities = useAppSelector(getStudentActivitiesResourceSelector(interval));
  const syllabi = useAppSelector(getIntervalSyllabiResourceSelector(interval.displayName));
  const homeworksBySyllabus = useMemo(
    () => groupBy(activities.data ?? [], ({ syllabusId }) => syllabusId),
    [activities.data],
  );
  // Only new numbers redraw this list: it stays open below an activity, where each letter changes an answer.
  const notificationCounts = useAppSelector(
    (state) => mapValues(homeworksBySyllabus, getActivityNotificationCountGetter(state)),
    areObjectsShallowEqual,
  );

  const tell = (name: string, syllabusId: string) => {
    const syllabus = syllabi.data?.find(({ id }) => id === syllabusId);
    trackEvent({ nameConfig: { Mixpanel: name }, getProps: syllabus && (() => getSyllabusEventProperties(syllabus)) });
  };
  const leave = useWayOut(() => {
    navigator.pop();
    tell(ACTIVITY_LISTING_EVENTS.SyllabusActivityListClosed, selectedSyllabusId);
  });
  const renderMissing = useOtherYearView(selectedSyllabusId, leave);
  const openTab = (syllabusId: string) => {
    select(syllabusId);
    tell(ACTIVITY_LISTING_EVENTS.SyllabusActivityListSyllabusChanged, syllabusId);
  };
  return (
    <ResourceDependency
      resources={{
        activities,
        syllabi: checkedResource(syllabi, (all) => all.some(({ id }) => id === selectedSyllabusId)),
      }}
      leave="back"
      onLeave={leave}
      renderMissing={renderMissing}
    >
      {(data) => (
        <HomeworkBySyllabusChrome
          syllabi={orderByKnowledgeAreaAndTitle(data.syllabi)}
          selectedSyllabusId={selectedSyllabusId}
          notificationCounts={notificationCounts}
          onSyllabusSelected={openTab}
          onBackButtonPress={leave}
        >
          <StudentGroupStudentActivityListContainer
            key={selectedSyllabusId} // each list begins at its top
            navigator={navigator}
            syllabusId={selectedSyllabusId}
            referrer="Tarefas Abertas/Encerradas"
          />
        </HomeworkBySyllabusChrome>
      )}
    </ResourceDependency>
  );
}
