import { isEmptyObject } from 'es-toolkit';
import { FlatList, Text } from 'react-native';
import { selectSchoolYear } from '@/actions/schoolYear';
import { colors } from '@/common/styles/colors';
import { layoutConstants } from '@/common/styles/layoutConstants';
import { styleSheet } from '@/common/styles/styleSheet';
import { getSelectedSchoolYear } from '@/data/selectors/selectedSchoolYear';
import { getStudentsWithRecentDeliveriesByYearAndGroupNameResourceSelector } from '@/data/selectors/studentDeliveries';
import { getSyllabiAvailableYearsResource } from '@/data/selectors/syllabi';
import { ResourceDependency } from '@/kit/gates/ResourceDependency';
import { getStudentCountByDeliveryRateRange } from '@/model/students/deliveries';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { StudentSummaryCard } from '@/ui/studentGroups/SummaryCards';
import { SchoolYearTabSelector } from '@/ui/syllabi/SchoolYearTabSelector';
import type { IntervalProps } from './IntervalTab';

/** The tab "Estudantes": what each class delivered. */
export function CoordinatorStudentGroupIndex({ navigator, interval }: IntervalProps) {
  const dispatch = useAppDispatch();
  const selectedYearId = useAppSelector(getSelectedSchoolYear) ?? '';
  const students = useAppSelector(getStudentsWithRecentDeliveriesByYearAndGroupNameResourceSelector(interval));
  const years = useAppSelector(getSyllabiAvailableYearsResource);
  return (
    <ResourceDependency resources={{ students, years }}>
      {(data) => {
        const classes = [...(data.students.get(selectedYearId) ?? [])]
          .map(([groupName, ofClass]) => ({ groupName, counts: getStudentCountByDeliveryRateRange(ofClass) }))
          .sort((one, other) => one.groupName.localeCompare(other.groupName));
        return (
          <>
            <SchoolYearTabSelector
              yearsToSelect={data.years}
              selectedSchoolYearId={selectedYearId}
              onSelectedYearChange={(id) => dispatch(selectSchoolYear(id))}
            />
            {!isEmptyObject(data.years) && (
              <FlatList
                data={classes}
                keyExtractor={({ groupName }) => groupName}
                showsVerticalScrollIndicator={false}
                contentContainerStyle={styles.list}
                ListHeaderComponent={ListHeader}
                renderItem={({ item: { groupName, counts } }) => (
                  <StudentSummaryCard
                    title={groupName}
                    studentCountByDeliveryRateRange={counts}
                    callToAction="VER A TURMA"
                    onPress={() =>
                      navigator.push({
                        screen: 'CoordinatorStudentIndex',
                        props: { initialStudentGroupName: groupName },
                      })
                    }
                  />
                )}
              />
            )}
          </>
        );
      }}
    </ResourceDependency>
  );
}

const ListHeader = () => (
  <>
    <Text style={styles.title}>Estudantes</Text>
    <Text style={styles.text}>
      Considerando todas as frentes, como foram as<Text style={styles.bold}> entregas de cada estudante</Text> nos
      últimos 60 dias?
    </Text>
  </>
);

const styles = styleSheet.create({
  list: { alignSelf: 'center', maxWidth: '100%', padding: 16, width: layoutConstants.CONTENT_WIDTH },
  title: { color: colors.NEUTRAL_XXDARK, fontFamily: 'Lato-Bold', fontSize: 24 },
  text: { color: colors.NEUTRAL_XDARK, fontFamily: 'Lato-Regular', fontSize: 14, marginBottom: 16 },
  bold: { fontFamily: 'Lato-Bold' },
});
