import MaterialIcons from '@expo/vector-icons/MaterialIcons';
import { type ReactNode, useCallback, useState } from 'react';
import { Animated, Text, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { idExtractor } from '@/common/utils';
import { EmptyScreenContent } from '@/kit/feedback/EmptyScreenContent';
import { type ScrollableViewProps, withScrollableViewProps } from '@/kit/headers/ScrollViewWithSVP';
import { CenteredGrid } from '@/kit/layout/CenteredGrid';
import { type FilledSection, fillSections } from '@/model/activities/fillSections';
import { availableHomeworkFilters } from '@/model/activities/homeworkFilters';
import { STUDENT_ACTIVITY_SECTIONS } from '@/model/activities/sections';
import type { Activity } from '@/model/records/activity';
import { ListOptionsHeader } from '../ListOptionsHeader';
import { ListOptionsModal } from '../ListOptionsModal';

interface StudentActivityListProps {
  activities: Activity[];
  selectedFilter: (typeof availableHomeworkFilters)[number];
  onFilterSelect: (key: string) => void;
  /** Must stay the same function, or every card is drawn again. */
  renderActivityCard: (activity: Activity) => ReactNode;
  scrollableViewProps?: ScrollableViewProps;
}

/** A student's activities of the chosen period: first the open ones, then the scheduled, then the ended. */
export function StudentActivityList({
  activities,
  selectedFilter,
  onFilterSelect,
  renderActivityCard,
  scrollableViewProps,
}: StudentActivityListProps) {
  const [isSheetOpen, openSheet] = useState(false);
  const renderItem = useCallback(
    ({ item }: { item: Activity }) => <CenteredGrid>{renderActivityCard(item)}</CenteredGrid>,
    [renderActivityCard],
  );
  return (
    <>
      <Animated.SectionList<Activity, FilledSection>
        keyExtractor={idExtractor}
        ListEmptyComponent={
          <EmptyScreenContent icon={<MaterialIcons name="event-available" />} messageContainerStyle={styles.empty}>
            {selectedFilter.emptyLabel}
          </EmptyScreenContent>
        }
        ListHeaderComponent={
          <CenteredGrid>
            <ListOptionsHeader
              onButtonPress={() => openSheet(true)}
              selectedOptionLabels={[selectedFilter.abbreviatedLabel]}
            />
          </CenteredGrid>
        }
        renderItem={renderItem}
        renderSectionHeader={({ section }) => (
          <CenteredGrid>
            <View style={styles.section}>
              <Text accessibilityRole="header" style={styles.title}>
                {section.title}
              </Text>
            </View>
          </CenteredGrid>
        )}
        sections={fillSections(STUDENT_ACTIVITY_SECTIONS, activities)}
        stickySectionHeadersEnabled={false}
        // First draws five cards, which fill the screen, then also two screens above the one in view and two below it.
        windowSize={5}
        initialNumToRender={5}
        {...withScrollableViewProps({ contentContainerStyle: styles.content }, scrollableViewProps)}
      />
      <ListOptionsModal
        availableFilters={availableHomeworkFilters}
        initiallySelectedFilterKey={selectedFilter.key}
        onHide={() => openSheet(false)}
        onOptionsSelection={(_, filterKey) => filterKey && onFilterSelect(filterKey)}
        visible={isSheetOpen}
      />
    </>
  );
}

const styles = styleSheet.create({
  content: { backgroundColor: colors.NEUTRAL_XXLIGHT, flexGrow: 1, paddingBottom: 24 },
  section: {
    borderBottomColor: colors.NEUTRAL_MEDIUM,
    borderBottomWidth: 1,
    marginBottom: 16,
    marginTop: 16,
    paddingBottom: 8,
  },
  title: { color: colors.NEUTRAL_XXDARK, fontFamily: 'Lato-Bold', fontSize: 16 },
  empty: { bottom: 0, marginTop: 32 },
});
