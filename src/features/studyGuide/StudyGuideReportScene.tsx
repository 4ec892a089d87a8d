import { useEffect } from 'react';
import { resetMarkActivityAsDoneStatus } from '@/actions/studyPlan';
import { now } from '@/common/dateUtils';
import { dayjs } from '@/common/dayjs';
import { requireRecord } from '@/common/invariant';
import { track } from '@/common/reports/track';
import { getStudyGuideReportsWithChapterTitleResourceSelector } from '@/data/selectors/studyGuide';
import { getRoleSyllabusIntervalsResource, getSelectedSyllabusInterval } from '@/data/selectors/syllabusIntervals';
import { ResourceDependency } from '@/kit/gates/ResourceDependency';
import type { ScreenNavigator } from '@/kit/navigation';
import { useLatest } from '@/kit/useLatest';
import { STUDY_GUIDE_REPORT_EVENTS, STUDY_PLAN_EVENTS } from '@/model/students/studyEvents';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { EmptyStudyGuide } from './EmptyStudyGuide';
import { StudyGuide } from './StudyGuide';

/** The screen on which students see how their weeks went, and what to do next. */
export function StudyGuideReportScene({ navigator }: { navigator: ScreenNavigator }) {
  const dispatch = useAppDispatch();
  const intervals = useAppSelector(getRoleSyllabusIntervalsResource);
  const syllabusInterval = useAppSelector(getSelectedSyllabusInterval);
  const guide = useAppSelector(
    (state) => syllabusInterval && getStudyGuideReportsWithChapterTitleResourceSelector(syllabusInterval)(state),
  );
  const atOpening = useLatest(guide?.data);
  useEffect(() => {
    // Without this, no step could be marked as done while the app still marks one from an earlier visit.
    dispatch(resetMarkActivityAsDoneStatus());
    const isLastWeekStudyPlanReady = atOpening.current?.reports[0]?.studyPlan;
    track((isLastWeekStudyPlanReady ? STUDY_PLAN_EVENTS : STUDY_GUIDE_REPORT_EVENTS).Opened);
  }, [dispatch, atOpening]);

  const close = () => navigator.pop();
  return (
    <ResourceDependency leave="back" resources={{ intervals, guide }}>
      {(data) => {
        const interval = requireRecord(syllabusInterval, 'expected syllabus interval to be selected');
        const [newest, ...others] = data.guide.reports;
        if (!newest) return <EmptyStudyGuide onClose={close} />;
        return (
          <StudyGuide
            addChapterTitles={data.guide.addChapterTitles}
            // Each Monday it opens anew, also when the app was left open.
            key={`${interval.displayName} ${dayjs(now()).isoWeek()}`}
            onClose={close}
            reports={[newest, ...others]}
            syllabusInterval={interval}
          />
        );
      }}
    </ResourceDependency>
  );
}
