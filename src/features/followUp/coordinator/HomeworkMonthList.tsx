import { type ReactElement, useMemo } from 'react';
import { idExtractor } from '@/common/utils';
import { type ScrollableViewProps, withScrollableViewProps } from '@/kit/headers/ScrollViewWithSVP';
import { AnimatedExpandableSectionList } from '@/kit/lists/ExpandableSectionList';
import { getMonthSections, getRecentMonthKeys } from '@/model/activities/homeworkMonths';
import type { Activity } from '@/model/records/activity';
import { CardGap } from '../CardGap';
import { HomeworkMonthHeader } from '../HomeworkMonthHeader';

interface HomeworkMonthListProps<Homework extends Activity> {
  homeworks: readonly Homework[];
  /** The months show how much this student delivered. Without an id: how much the class did. */
  membershipId?: string;
  renderHomework(info: { item: Homework }): ReactElement;
  ListHeaderComponent?: ReactElement;
  isRefreshing: boolean;
  onRefresh(): void;
  scrollableViewProps: ScrollableViewProps;
  testID?: string;
}

/** Homework under the months in which it ended. At first only this month and the one before are open. */
export function HomeworkMonthList<Homework extends Activity>({
  homeworks,
  membershipId,
  renderHomework,
  ListHeaderComponent,
  isRefreshing,
  onRefresh,
  scrollableViewProps,
  testID,
}: HomeworkMonthListProps<Homework>) {
  const sections = useMemo(() => getMonthSections(homeworks, membershipId), [homeworks, membershipId]);
  return (
    <AnimatedExpandableSectionList
      initiallyExpandedSectionKeys={getRecentMonthKeys()}
      ItemSeparatorComponent={CardGap}
      keyExtractor={idExtractor}
      ListHeaderComponent={ListHeaderComponent}
      onRefresh={onRefresh}
      refreshing={isRefreshing}
      renderItem={renderHomework}
      renderSectionHeader={({ section }) => (
        <HomeworkMonthHeader
          deliveryAverage={section.deliveryAverage}
          finishedHomeworkCount={section.finishedHomeworkCount}
          homeworkCount={section.homeworkCount}
          isCollapsed={section.isCollapsed}
          monthNumber={section.monthNumber}
        />
      )}
      SectionSeparatorComponent={CardGap}
      sections={sections}
      stickySectionHeadersEnabled
      testID={testID}
      windowSize={5}
      {...withScrollableViewProps({}, scrollableViewProps)}
    />
  );
}
