import { useContext, useEffect, useRef, useState } from 'react';
import { ScrollView, type ScrollViewInstance, View, type ViewInstance } from 'react-native';
import { colors } from '@/common/styles/colors';
import { layoutConstants } from '@/common/styles/layoutConstants';
import { styleSheet } from '@/common/styles/styleSheet';
import { OrientationContext, useIsBigScreen } from '@/kit/contexts/OrientationContext';
import { Header } from '@/kit/headers/Header';
import { CenteredGrid, Context as GridContext } from '@/kit/layout/CenteredGrid';
import { getListRefreshProps } from '@/kit/lists/getListRefreshProps';
import { scrollToElement } from '@/kit/lists/scrollToElement';
import { useHasLargeLetters } from '@/kit/useHasLargeLetters';
import { countActivities, type DayActivities } from '@/model/home/week';
import type { Activity } from '@/model/records/activity';
import { StudentWeekEmptyView } from './StudentWeekEmptyView';
import { StudyGuideSpotlight } from './StudyGuideSpotlight';
import { ThisWeekHeader } from './ThisWeekHeader';
import { WeekActivities } from './WeekActivities';

interface StudentWeekProps {
  thisWeek: DayActivities[];
  nextWeek: DayActivities[];
  userName: string;
  onActivityPress: (activity: Activity) => void;
  /** Absent for students without a study guide. */
  onGoToStudyGuide?: () => void;
  refreshing: boolean;
  onRefresh: () => void;
}

/** This week and the next, day by day. It opens on today. */
export function StudentWeek({
  thisWeek,
  nextWeek,
  userName,
  onActivityPress,
  onGoToStudyGuide,
  refreshing,
  onRefresh,
}: StudentWeekProps) {
  const isBig = useIsBigScreen();
  // On a low screen, or in large letters, the days would have no room under a pinned invitation to the study guide.
  const isLow = useContext(OrientationContext).windowHeight < 500;
  const isPinned = !useHasLargeLetters() && !isLow;
  const scroller = useRef<ScrollViewInstance>(null);
  const today = useRef<ViewInstance>(null);
  const hasScrolledToToday = useRef(false);
  const pinned = useRef<ViewInstance>(null);
  // Behind another tab the list has no height, and nowhere to scroll to.
  const [isSeen, setSeen] = useState(false);
  useEffect(() => {
    if (!isSeen || hasScrolledToToday.current || !scroller.current || !today.current) return;
    hasScrolledToToday.current = true;
    const scroll = (pinnedHeight = 0) => scrollToElement(scroller.current, today.current, pinnedHeight);
    setTimeout(() => (pinned.current ? pinned.current.measure((_x, _y, _width, height) => scroll(height)) : scroll()));
  });

  const activityCount = countActivities(thisWeek);
  const hasActivities = activityCount + countActivities(nextWeek) > 0;
  return (
    <GridContext
      value={{
        contentMaxWidth: layoutConstants.NEW_ACTIVITIES_LIST_MAX_WIDTH,
        paddingHorizontal: isBig ? 32 : 0,
      }}
    >
      <CenteredGrid style={styles.grid}>
        <Header />
        <ScrollView
          ref={scroller}
          testID="student-week"
          onLayout={({ nativeEvent }) => setSeen(nativeEvent.layout.height > 0)}
          showsVerticalScrollIndicator={false}
          stickyHeaderIndices={onGoToStudyGuide && isPinned ? [1] : undefined}
          {...getListRefreshProps({ refreshing, onRefresh })}
        >
          <ThisWeekHeader activityCount={activityCount} userName={userName} />
          {onGoToStudyGuide && (
            <View ref={isPinned ? pinned : undefined}>
              <StudyGuideSpotlight onPress={onGoToStudyGuide} />
            </View>
          )}
          <View style={styles.content}>
            {hasActivities ? (
              <>
                <WeekActivities
                  week={thisWeek}
                  qualifier="para esta semana"
                  onActivityPress={onActivityPress}
                  todayRef={today}
                />
                <WeekActivities week={nextWeek} qualifier="para a próxima semana" onActivityPress={onActivityPress} />
              </>
            ) : (
              <StudentWeekEmptyView qualifier="para os próximos dias" />
            )}
          </View>
        </ScrollView>
      </CenteredGrid>
    </GridContext>
  );
}

const styles = styleSheet.create({
  grid: { backgroundColor: colors.NEUTRAL_LIGHTEST, flex: 1 },
  content: { paddingBottom: 24, paddingHorizontal: 16 },
});
