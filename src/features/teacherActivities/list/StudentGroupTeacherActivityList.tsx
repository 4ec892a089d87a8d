/*
 * Draws the filled sections as one virtualized list, with the creation card on top and a message
 * when there is nothing to list. It fetches and sorts nothing: sections, actions, records and
 * reports come from the parent. Each row gets its own report by activity id, so that the memo of
 * TeacherActivityRow can skip rows whose props are the same as before.
 */
import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { type ReactElement, useCallback } from 'react';
import { Animated, Text, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { idExtractor } from '@/common/utils';
import { Message } from '@/kit/feedback/Message';
import { type ScrollableViewProps, withScrollableViewProps } from '@/kit/headers/ScrollViewWithSVP';
import { CenteredGrid } from '@/kit/layout/CenteredGrid';
import { getListRefreshProps } from '@/kit/lists/getListRefreshProps';
import type { EnabledActivityActions } from '@/model/activities/cardActions';
import type { FilledSection } from '@/model/activities/fillSections';
import type { ReportsById } from './ClassReports';
import { type CardRecords, type ListedActivity, TeacherActivityRow } from './TeacherActivityRow';

interface StudentGroupTeacherActivityListProps {
  /**
   * Should hold no sections without activities: React Native counts a section's header as content,
   * so one empty section would be enough to keep the empty message away.
   */
  activityList: FilledSection<ListedActivity>[];
  actions: EnabledActivityActions;
  /**
   * Shown above the sections, and above the empty message too. Absent where nothing can be
   * created.
   */
  activityCreationCardsGrid?: ReactElement;
  isRefreshing: boolean;
  onRefresh(): void;
  records: CardRecords;
  /**
   * A new map makes a new renderItem, yet a row is drawn again only if its own entry is another
   * object than before.
   */
  reportsById: ReportsById;
  scrollComponentProps?: ScrollableViewProps;
}

/** A class's activities, in sections by their state. */
export function StudentGroupTeacherActivityList({
  activityList,
  actions,
  activityCreationCardsGrid,
  isRefreshing,
  onRefresh,
  records,
  reportsById,
  scrollComponentProps,
}: StudentGroupTeacherActivityListProps) {
  // The offset goes to the refresh props, so it is taken out here although the whole object is
  // also passed on below.
  const { progressViewOffset } = scrollComponentProps ?? {};
  // Keeps its identity until actions, records or reports change, so that other renders of the list
  // don't make its rows render anew. The row gets the single report and not the map: when reports
  // arrive, an activity without one still has undefined and its row is skipped.
  const renderItem = useCallback(
    ({ item }: { item: ListedActivity }) => (
      <TeacherActivityRow activity={item} actions={actions} records={records} report={reportsById.get(item.id)} />
    ),
    [actions, records, reportsById],
  );
  // The two spreads at the end come after the plain props and win where both set the same one.
  // Keep them last, or the screen's own scroll props could be overridden.
  return (
    <Animated.SectionList<ListedActivity, FilledSection<ListedActivity>>
      sections={activityList}
      keyExtractor={idExtractor}
      renderItem={renderItem}
      renderSectionHeader={({ section }) => <SectionHeader title={section.title} />}
      ListHeaderComponent={activityCreationCardsGrid}
      ListEmptyComponent={<EmptyView isIntervalCurrent={records.circumstances.isIntervalCurrent} />}
      stickySectionHeadersEnabled={false}
      // In screens of some three cards: the one in view, two above and two below.
      windowSize={5}
      initialNumToRender={5}
      {...getListRefreshProps({ onRefresh, refreshing: isRefreshing, progressViewOffset })}
      {...withScrollableViewProps({ contentContainerStyle: styles.content }, scrollComponentProps)}
    />
  );
}

const SectionHeader = ({ title }: { title: string }) => (
  <CenteredGrid>
    <View style={styles.header}>
      <Text accessibilityRole="header" style={styles.title}>
        {title}
      </Text>
    </View>
  </CenteredGrid>
);

/**
 * In a past period nothing new can be made from here, so the message drops the hint that created
 * activities will appear.
 */
const EmptyView = ({ isIntervalCurrent }: { isIntervalCurrent: boolean }) => (
  <Message
    picture={<MaterialCommunityIcons color={colors.NEUTRAL_MEDIUM} name="calendar-check" size={60} />}
    text={isIntervalCurrent ? 'As atividades que você criar vão aparecer aqui' : undefined}
    title={isIntervalCurrent ? 'Você ainda não criou nenhuma atividade' : 'Não há atividades criadas'}
  />
);

/**
 * With flexGrow the content fills the screen even with few cards, so the background has no visible
 * end.
 */
const styles = styleSheet.create({
  content: { backgroundColor: colors.NEUTRAL_XXLIGHT, flexGrow: 1, paddingBottom: 24 },
  header: {
    borderBottomColor: colors.NEUTRAL_LIGHT,
    borderBottomWidth: 1,
    marginBottom: 16,
    marginTop: 24,
    paddingBottom: 8,
  },
  title: { color: colors.NEUTRAL_XXDARK, fontFamily: 'Lato-Bold', fontSize: 16 },
});
