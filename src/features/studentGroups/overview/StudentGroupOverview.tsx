/*
 * Lays out the screen of a class: the header, a row of tabs and the body of the selected tab. The
 * role and a feature flag decide which tabs there are, and the selected index is the one piece of
 * state. `TabSelector` sets it, the key found at it picks the body, and the teacher's overview can
 * move it to the activities. For a subject of the initial segment a blocker with a way back
 * replaces all of this.
 */
import { type ReactNode, useContext, useMemo, useState } from 'react';
import { View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { SegmentContext } from '@/kit/contexts/SegmentContext';
import { MobileAccessBlocker } from '@/kit/feedback/MobileAccessBlocker';
import { TabSelector } from '@/kit/lists/TabSelector';
import type { ScreenNavigator } from '@/kit/navigation';
import type { StudentGroup } from '@/model/records/studentGroup';
import { getSyllabusColor } from '@/model/syllabi/presentation';
import type { TagsById } from '@/model/tags/tagUtils';
import { useFeature, useIsStudent } from '@/store/hooks';
import { OtherFeatureBody } from '@/ui/OtherFeatureBody';
import { ChapterIndexContainer } from '../chapterIndex/ChapterIndexContainer';
import type { SyllabusOfClass } from '../chapterIndex/SyllabusOfClass';
import { type ClassTabKey, getClassTabs, getInitialTabIndex } from './classTabs';

interface StudentGroupOverviewProps {
  navigator: ScreenNavigator;
  /** Names the class, and leads back. */
  header: ReactNode;
  initialTabKey?: string;
  /** The syllabus that the screen was opened with. */
  initialSyllabusId: string;
  /**
   * Follows the choice made in the header, whereas `initialSyllabusId` stays as it was when the
   * screen opened.
   */
  syllabus: SyllabusOfClass;
  studentGroup: StudentGroup;
  tagsById: TagsById;
}

/** The feed, the chapters and the activities of a class, and for teachers how it is getting on. */
export function StudentGroupOverview({ header, initialTabKey, ...shown }: StudentGroupOverviewProps) {
  const { navigator, syllabus } = shown;
  const isStudent = useIsStudent();
  const showContentOnly = useFeature('content-demonstration');
  const tabs = useMemo(() => getClassTabs({ isStudent, showContentOnly }), [isStudent, showContentOnly]);
  // The initial key counts only at mount. A switch of class that keeps this component mounted
  // therefore keeps the tab the user is on.
  const [selectedIndex, selectTab] = useState(() => getInitialTabIndex(tabs, initialTabKey));
  const isInitial = useContext(SegmentContext) === 'initial';
  // This return has to stay below the hooks: the segment can change with the subject, and React
  // needs the same hooks to run on each render.
  if (isInitial) {
    return (
      <MobileAccessBlocker
        exitButtonLabel="Voltar"
        featureDescriptionText="navegar no Orvana para Fundamental Anos Iniciais"
        handleExitButtonPress={() => navigator.pop()}
      />
    );
  }
  // Undefined when the index lies outside the list, for example index 3 after the tabs have shrunk
  // to one. The body is then left empty.
  const selected = tabs[selectedIndex]?.key;
  return (
    <View style={styles.screen}>
      {header}
      <TabSelector
        containerStyle={styles.tabs}
        markerColor={getSyllabusColor(syllabus)}
        onChangeSelectedIndex={selectTab}
        selectedIndex={selectedIndex}
        selectedTabTextStyle={styles.selectedTab}
        tabs={tabs}
      />
      <View style={styles.body}>
        {selected && (
          <TabBody
            {...shown}
            name={selected}
            openActivities={() => selectTab(tabs.findIndex(({ key }) => key === 'activities-overview'))}
          />
        )}
      </View>
    </View>
  );
}

interface TabBodyProps extends Omit<StudentGroupOverviewProps, 'header' | 'initialTabKey'> {
  name: ClassTabKey;
  /**
   * Selects the activities by key, which is index 2 in the full list. Where only the content is
   * offered that tab is missing, but so is the teacher's overview that calls this.
   */
  openActivities: () => void;
}

/** The body of the selected tab. The others are not drawn. */
function TabBody({
  name,
  openActivities,
  navigator,
  initialSyllabusId,
  studentGroup,
  syllabus,
  tagsById,
}: TabBodyProps) {
  // Ids without a loaded tag are dropped: with ids a and b and only a in `tagsById`, the result
  // holds just a. The memo keeps the array the same between renders.
  const studentGroupTags = useMemo(
    () => studentGroup.tagIds.flatMap((id) => tagsById[id] ?? []),
    [studentGroup, tagsById],
  );
  const isStudent = useIsStudent();
  // `isTabActive` can be fixed at true because only the selected tab's body is rendered.
  const tab = {
    navigator,
    isTabActive: true,
    syllabusId: syllabus.id,
    studentGroupId: studentGroup.id,
    studentGroupTags,
  };
  // Covers the four keys of `ClassTabKey`. A new key needs a case here, or its tab would have an
  // empty body.
  switch (name) {
    case 'syllabus-feed':
      return <OtherFeatureBody name="syllabus-feed" {...tab} />;
    case 'content':
      return (
        <ChapterIndexContainer
          navigator={navigator}
          initialSyllabusId={initialSyllabusId}
          studentGroup={studentGroup}
          studentGroupTags={studentGroupTags}
          syllabus={syllabus}
        />
      );
    case 'activities-overview':
      return <OtherFeatureBody name={isStudent ? 'student-activities' : 'teacher-activities'} {...tab} />;
    case 'teacher-overview':
      return <OtherFeatureBody name="teacher-overview" {...tab} navigateToActivitiesTab={openActivities} />;
  }
}

const styles = styleSheet.create({
  screen: { backgroundColor: colors.NEUTRAL_LIGHTEST, flex: 1 },
  tabs: { justifyContent: 'center' },
  selectedTab: { color: colors.NEUTRAL_DARKEST },
  body: { flex: 1 },
});
