/*
 * Draws the whole report of an activity: a collapsing header, a selector of tabs, the tab itself
 * and a bar of actions for the author. The selected index picks a tab, whose Body is drawn by
 * drawTab and which also decides whether the box in the header shows participation or the average.
 * The report and its refreshing come from outside through reported and onRefresh, so the index is
 * the one piece of state declared here. Ending and rescheduling go through useActivityChanges,
 * whose sheets are drawn last, over the rest.
 */
import { type ComponentRef, type ReactNode, useCallback, useRef, useState } from 'react';
import { View } from 'react-native';
import { formatPercentage } from '@/common/stringUtils';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { getOrganizationStudentGroupsResource } from '@/data/selectors/studentGroups';
import { getTagsResource } from '@/data/selectors/tags';
import homeworkEvaluation from '@/img/homeworkEvaluation.png';
import participationOnlyIcon from '@/img/participationOnlyIcon.png';
import pen from '@/img/pen.png';
import { CloseButton } from '@/kit/buttons/CloseButton';
import { RefreshButton } from '@/kit/buttons/iconButtons';
import { CollapsingHeader } from '@/kit/headers/CollapsingHeader';
import { Header } from '@/kit/headers/Header';
import type { ScrollableViewProps } from '@/kit/headers/ScrollViewWithSVP';
import { TabSelector } from '@/kit/lists/TabSelector';
import { getActivityDeliveryRate } from '@/model/activities/deliveries';
import { getHomeworkGradeAverage, getHomeworkMaxGrade } from '@/model/activities/grades';
import { isAssignment, isExam } from '@/model/activities/kinds';
import { getActivityStudentGroupName } from '@/model/activities/labels';
import { hasStarted } from '@/model/activities/lifeCycle';
import { getQuestionGradeText } from '@/model/answers/grades';
import type { Activity, IntendedSituation } from '@/model/records/activity';
import { getSyllabusColor } from '@/model/syllabi/presentation';
import { useAppSelector } from '@/store/hooks';
import { useActivityChanges } from '@/ui/activities/useActivityChanges';
import type { HomeworkResultsBoxProps } from '@/ui/reports/HomeworkResultsBox';
import type { ReportedActivity } from '../TeacherReportGate';
import type { ReportOfActivity } from '../useActivityReport';
import { ExercisesOverviewReportScene } from './ExercisesOverviewReportScene';
import { GradedReportHeader } from './GradedReportHeader';
import { ReportActionBar } from './ReportActionBar';
import { ReportLastUpdateText } from './ReportLastUpdateText';
import { StudentsOverviewReportScene } from './StudentsOverviewReportScene';

interface MobileActivityReportProps extends ReportedActivity {
  reported: ReportOfActivity;
  onClose(): void;
  onRefresh(): void;
  /**
   * Called from the tab selector and not on the first draw, so an assignment, which opens on the
   * students' tab, doesn't trigger it by being shown. Repeated calls are for the receiver to sort
   * out.
   */
  onStudentsTabOpened(): void;
  logEnd(): void;
}

/**
 * Made once at module level, because the tabs are compared by identity below, as in tab ===
 * tabs.students.
 */
const tabs = {
  exercises: { key: 'exercises', title: 'QUESTÕES', Body: ExercisesOverviewReportScene },
  students: { key: 'students', title: 'TURMA', Body: StudentsOverviewReportScene },
};
const REPORT_TABS = [tabs.exercises, tabs.students];
/**
 * The list in use gives selectedIndex its meaning: 0 is the students here, but the questions in
 * REPORT_TABS.
 */
const ASSIGNMENT_REPORT_TABS = [tabs.students];

/**
 * Each name begins with a space because it is joined straight onto "Atividade": 'home' gives
 * "Atividade de casa".
 */
const placeNames: Record<IntendedSituation, string> = { home: ' de casa', classroom: ' de sala' };

/** How a class did in one activity, and for its author the means to end it or to give it new dates. */
export function MobileActivityReport({
  activity,
  syllabus,
  reported,
  onClose,
  onRefresh,
  onStudentsTabOpened,
  logEnd,
}: MobileActivityReportProps) {
  const header = useRef<ComponentRef<typeof CollapsingHeader>>(null);
  const [selectedIndex, selectTab] = useState(0);
  const isAuthor = useAppSelector(({ user }) => user.membershipId === activity.authorId);
  // Tags and groups that haven't loaded are replaced by empty objects, so the name may be missing
  // for a while. The title of the bar drops empty parts, and with them the dash.
  const className = useAppSelector((state) =>
    getActivityStudentGroupName(
      activity,
      getTagsResource(state).data ?? {},
      getOrganizationStudentGroupsResource(state).data ?? {},
    ),
  );
  const shownTabs = isAssignment(activity) ? ASSIGNMENT_REPORT_TABS : REPORT_TABS;
  // An index outside the list, such as 1 when the list has a single tab, falls back to the
  // students, the tab that both lists have.
  const tab = shownTabs[selectedIndex] ?? tabs.students;
  const color = getSyllabusColor(syllabus);
  // Both actions are reached from the bar at the bottom, which needs the author, an activity that
  // is no exam and one that hasn't ended. Ending also needs it to have started, while new dates
  // can be given before that.
  const { askToEnd, reschedule, sheets } = useActivityChanges({ activityId: activity.id, logEnd });
  // Governs three things below: the refresh button, the text on the last update and the bar of
  // actions.
  const hasEnded = activity.hasExceededDeadline;

  // The capital letter makes JSX take it for a component instead of a native tag. As a dependency
  // of drawTab it gives a new function when the tab changes, and so the new content is drawn.
  const { Body } = tab;
  // Stays the same function: else any change on the screen would draw all rows again.
  const drawTab = useCallback(
    (scrollableViewProps: ScrollableViewProps): ReactNode => (
      <Body activity={activity} reported={reported} scrollableViewProps={scrollableViewProps} syllabus={syllabus} />
    ),
    [Body, activity, reported, syllabus],
  );
  // Drawn twice, once for each state of the header; place keeps the testIDs of the two refresh
  // buttons apart.
  const getBar = (place: 'collapsed' | 'expanded') => (
    <Header
      align="center"
      bgColor={color}
      leftComponent={<CloseButton color={colors.NEUTRAL_LIGHTEST} onPress={onClose} />}
      rightComponent={
        // Once an activity has ended nothing in it changes by itself, but a report that has failed is still wanted.
        (!hasEnded || reported.hasFailed) && (
          <RefreshButton
            accessibilityLabel="Atualizar relatório"
            color={colors.NEUTRAL_LIGHTEST}
            disabled={reported.isRefreshing}
            onPress={onRefresh}
            size={20}
            testID={`refresh-btn-${place}-header`}
          />
        )
      }
      textColor={colors.NEUTRAL_LIGHTEST}
    >
      {[`Atividade${(activity.intendedSituation && placeNames[activity.intendedSituation]) ?? ''}`, className]
        .filter(Boolean)
        .join(' - ')}
    </Header>
  );
  return (
    <View style={styles.screen}>
      <CollapsingHeader
        ref={header}
        collapsedHeader={getBar('collapsed')}
        expandedHeader={
          <View style={{ backgroundColor: color }}>
            {getBar('expanded')}
            <GradedReportHeader
              activity={activity}
              color={color}
              extraInfo={!hasEnded && reported.cameAt && <ReportLastUpdateText cameAt={reported.cameAt} />}
              homeworkResultsBoxes={[
                tab === tabs.students ? getParticipation(activity) : getAverage(activity, reported),
              ]}
            />
          </View>
        }
        parallaxIntensity={0.15}
        stickySubheader={
          <TabSelector
            markerColor={color}
            onChangeSelectedIndex={(index) => {
              selectTab(index);
              // The ref is null until the header is mounted, hence the optional call.
              header.current?.collapse();
              // Looks the tab up by the new index, because tab still holds the choice of the last
              // draw at this point.
              if (shownTabs[index] === tabs.students) onStudentsTabOpened();
            }}
            selectedIndex={selectedIndex}
            selectedTabTextStyle={styles.selectedTab}
            tabs={shownTabs}
          />
        }
      >
        {drawTab}
      </CollapsingHeader>
      {isAuthor && !isExam(activity) && !hasEnded && (
        <ReportActionBar
          color={color}
          onEditDatesPress={() => reschedule(activity)}
          onEndPress={hasStarted(activity) ? () => askToEnd(activity) : undefined}
        />
      )}
      {sheets}
    </View>
  );
}

/**
 * formatPercentage is given the rate times 100: a rate of 0.85 goes in as 85.
 */
const getParticipation = (activity: Activity): HomeworkResultsBoxProps => ({
  image: pen,
  title: 'Participação',
  value: formatPercentage(100 * getActivityDeliveryRate(activity)),
});

/**
 * Tells three cases apart: an activity for participation gets a sentence with an empty value, one
 * with a max grade gets "Nota Média", and a graded one without it gets "Desempenho médio".
 */
function getAverage(activity: Activity, { report }: ReportOfActivity): HomeworkResultsBoxProps {
  if (!activity.isGraded) {
    return { image: participationOnlyIcon, title: 'Esta atividade avalia participação.', value: '' };
  }
  const maxGrade = getHomeworkMaxGrade(activity);
  // The header is drawn before the report has come, so missing statistics become an empty object.
  // The second argument says whether there is a max grade.
  const average = getHomeworkGradeAverage(report?.statistics.statisticsByStudent ?? {}, maxGrade !== null);
  return {
    image: homeworkEvaluation,
    title: maxGrade ? 'Nota Média' : 'Desempenho médio',
    value: getQuestionGradeText(average, maxGrade),
  };
}

const styles = styleSheet.create({
  screen: { backgroundColor: colors.NEUTRAL_XXLIGHT, flex: 1 },
  selectedTab: { color: colors.NEUTRAL_XXDARK },
});
