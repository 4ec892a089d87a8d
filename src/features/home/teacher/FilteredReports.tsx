import { useMemo, useState } from 'react';
import { FlatList, Image, ScrollView, Text, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { idExtractor } from '@/common/utils';
import { OfflineView } from '@/kit/feedback/OfflineView';
import { CenteredGrid } from '@/kit/layout/CenteredGrid';
import { getListRefreshProps } from '@/kit/lists/getListRefreshProps';
import type { ScreenNavigator } from '@/kit/navigation';
import {
  type FilterOption,
  filterBySchoolUnits,
  filterByStudentGroups,
  getSchoolUnitFilterOptions,
  getStudentGroupFilterOptions,
} from '@/model/home/corrections';
import type { ClassroomActivityReport } from '@/model/records/activity';
import { useIsOnline } from '@/store/hooks';
import { TeacherActivityCardContainer } from '@/ui/activities/TeacherActivityCardContainer';
import { useActivityRecords } from '@/ui/activities/useActivityRecords';
import { useIsSchoolChain } from '@/ui/studentGroups/useIsSchoolChain';
import { BottomModalFilterButton } from './BottomModalFilterButton';
import type { EmptyTexts } from './CorrectionOverview';

interface FilteredReportsProps {
  navigator: ScreenNavigator;
  reports: ClassroomActivityReport[];
  emptyTexts: EmptyTexts;
  isRefreshing: boolean;
  performRefresh: () => void;
}

/** The reports of one tab, narrowed by school unit and by class. */
export function FilteredReports({
  navigator,
  reports,
  emptyTexts,
  isRefreshing,
  performRefresh,
}: FilteredReportsProps) {
  const isOnline = useIsOnline();
  const { studentGroupsById, tagsById } = useActivityRecords();
  const isSchoolChain = useIsSchoolChain();
  const units = useMemo(
    () => (isSchoolChain ? getSchoolUnitFilterOptions(reports, tagsById) : []),
    [isSchoolChain, reports, tagsById],
  );
  const groups = useMemo(
    () => getStudentGroupFilterOptions(reports, tagsById, studentGroupsById),
    [reports, studentGroupsById, tagsById],
  );
  const [selectedUnits, selectUnits] = useSelection(units);
  const [selectedGroups, selectGroups] = useSelection(groups);
  const shown = useMemo(
    () =>
      filterByStudentGroups(
        filterBySchoolUnits(reports, selectedUnits, tagsById),
        selectedGroups,
        tagsById,
        studentGroupsById,
      ),
    [reports, selectedGroups, selectedUnits, studentGroupsById, tagsById],
  );

  if (!isOnline) return <OfflineView iconSize={60} />;
  return (
    <>
      {reports.length > 0 && (
        <CenteredGrid style={styles.filters}>
          <ScrollView horizontal showsHorizontalScrollIndicator={false} contentContainerStyle={styles.filterRow}>
            {units.length > 0 && (
              <BottomModalFilterButton
                buttonTitle="Unidades"
                options={units}
                selectedOptionsIds={selectedUnits}
                setSelectedOptionsIds={selectUnits}
                inactiveButton={units.length === 1}
              />
            )}
            <BottomModalFilterButton
              buttonTitle="Turmas"
              options={groups}
              selectedOptionsIds={selectedGroups}
              setSelectedOptionsIds={selectGroups}
            />
          </ScrollView>
        </CenteredGrid>
      )}
      <FlatList
        data={shown}
        keyExtractor={idExtractor}
        renderItem={({ item }) => <TeacherActivityCardContainer navigator={navigator} report={item} />}
        initialNumToRender={5}
        maxToRenderPerBatch={5}
        windowSize={5}
        contentContainerStyle={styles.list}
        ListEmptyComponent={<EmptyReports {...emptyTexts} />}
        {...getListRefreshProps({ onRefresh: performRefresh, refreshing: isRefreshing })}
      />
    </>
  );
}

/** Until somebody chooses, all options count as chosen, also new ones. An option that a refresh removes is dropped. */
function useSelection(options: readonly FilterOption[]) {
  const [chosen, setChosen] = useState<string[] | null>(null);
  const selected = useMemo(() => {
    const ids = options.map(({ id }) => id);
    return chosen ? chosen.filter((id) => ids.includes(id)) : ids;
  }, [chosen, options]);
  const choose = (ids: string[]) => setChosen(ids.length === options.length ? null : ids);
  return [selected, choose] as const;
}

const EmptyReports = ({ image, title, subtitle }: EmptyTexts) => (
  <View style={styles.empty}>
    <Image source={image} />
    <Text style={styles.title}>{title}</Text>
    <Text style={styles.subtitle}>{subtitle}</Text>
  </View>
);

const styles = styleSheet.create({
  filters: { flexShrink: 0, paddingTop: 11 },
  // The buttons also take touches just above and below them, but only inside this row: so the row is a bit higher.
  filterRow: { gap: 8, paddingVertical: 5 },
  list: { flexGrow: 1, paddingBottom: 16, paddingTop: 11 },
  empty: { alignItems: 'center', flex: 1, gap: 8, justifyContent: 'center', padding: 24 },
  title: { color: colors.NEUTRAL_XXDARK, fontFamily: 'Lato-Bold', fontSize: 18, marginTop: 8, textAlign: 'center' },
  subtitle: { color: colors.NEUTRAL_XDARK, fontFamily: 'Lato-Regular', fontSize: 14, textAlign: 'center' },
});
