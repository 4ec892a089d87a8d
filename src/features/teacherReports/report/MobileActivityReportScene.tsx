/*
 * Connects the report screen to its data, its refreshing and its logging. The outer scene starts
 * the report by activity id and waits in TeacherReportGate for the activity and its syllabus; the
 * inner one is mounted with both known, as its hooks and its refresh need them. A refresh by hand
 * reaches three sources: the report, the syllabus with its subjects, and the cached query behind
 * the grading status. The close button and the gate leave in the same way, by popping the
 * navigator.
 */
import { useRef } from 'react';
import { logError } from '@/common/reports/log';
import { refetchMobileActivityReportCache } from '@/data/graphql/mobileActivityReportQuery';
import { fetchResources } from '@/data/resources/fetchResources';
import { getSyllabusWithSubjectsResourceSelector } from '@/data/selectors/syllabus';
import type { ScreenNavigator } from '@/kit/navigation';
import { HOMEWORK_EVENTS } from '@/model/activities/activityEvents';
import { useAppDispatch, useGetState } from '@/store/hooks';
import { type ReportedActivity, TeacherReportGate } from '../TeacherReportGate';
import { type ReportOfActivity, useActivityReport } from '../useActivityReport';
import { useLateCorrections } from '../useLateCorrections';
import { useOfflineNotice } from '../useOfflineNotice';
import { MobileActivityReport } from './MobileActivityReport';
import { useReportLog } from './useReportLog';

interface MobileActivityReportSceneProps {
  activityId: string;
  syllabusId?: string;
  /** Where the teacher came from, for analytics. */
  accessedFromMixPanelProp?: string;
  navigator: ScreenNavigator;
}

/** The report of an activity, for teachers and coordinators. */
export function MobileActivityReportScene({
  activityId,
  syllabusId,
  accessedFromMixPanelProp,
  navigator,
}: MobileActivityReportSceneProps) {
  // Called outside the gate, so the hook already runs while the gate is still waiting.
  const reported = useActivityReport(activityId);
  // The grading status in the header comes from the GraphQL query and not from reported, so
  // refreshing just one of them would leave the other old.
  useLateCorrections(() => {
    reported.refresh();
    refetchMobileActivityReportCache();
  });
  useOfflineNotice('Sem conexão à Internet');
  const close = () => navigator.pop();
  return (
    <TeacherReportGate activityId={activityId} onLeave={close} syllabusId={syllabusId}>
      {(known) => (
        <MobileActivityReportOverviewScene
          {...known}
          accessedFrom={accessedFromMixPanelProp}
          onClose={close}
          reported={reported}
        />
      )}
    </TeacherReportGate>
  );
}

interface OverviewSceneProps extends ReportedActivity {
  reported: ReportOfActivity;
  accessedFrom?: string;
  onClose(): void;
}

function MobileActivityReportOverviewScene({ accessedFrom, ...props }: OverviewSceneProps) {
  const { syllabus, reported } = props;
  const dispatch = useAppDispatch();
  const getState = useGetState();
  const log = useReportLog(props, accessedFrom);
  // A ref and not state, since a change to it needs no new draw. It lasts as long as the scene is
  // mounted, so opening the report anew logs the tab again.
  const hasOpenedStudents = useRef(false);

  function refresh() {
    // Read at the moment of the press, so that the selector and the user come from the store as it
    // is then.
    const state = getState();
    reported.refresh();
    const names = getSyllabusWithSubjectsResourceSelector(syllabus.id)(state);
    // Not awaited, so the query below is refetched without delay. A rejection goes to the log
    // instead of staying unhandled, and it doesn't stop the other two refreshes.
    fetchResources([names], dispatch, state.user, { force: true }).catch(logError);
    refetchMobileActivityReportCache();
  }
  function logStudentsTab() {
    if (hasOpenedStudents.current) return;
    hasOpenedStudents.current = true;
    log({ Mixpanel: 'Homework - Teacher opened student report tab', Intercom: 'Opened student report tab' });
  }
  return (
    <MobileActivityReport
      {...props}
      logEnd={() => log(HOMEWORK_EVENTS.Ended)}
      onRefresh={refresh}
      onStudentsTabOpened={logStudentsTab}
    />
  );
}
