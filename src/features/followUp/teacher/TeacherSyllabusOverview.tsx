import type { ComponentProps } from 'react';
import { ScrollView, Text } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import type { Refresh } from '@/kit/gates/ResourceDependency';
import { getListRefreshProps } from '@/kit/lists/getListRefreshProps';
import type { JoinedSyllabus } from '@/model/records/syllabus';
import { getSyllabusColor } from '@/model/syllabi/presentation';
import { SimpleSummaryCard, StudentSummaryCard } from '@/ui/studentGroups/SummaryCards';

interface TeacherSyllabusOverviewProps
  extends Refresh,
    Pick<ComponentProps<typeof StudentSummaryCard>, 'studentCountByDeliveryRateRange'> {
  syllabus: Pick<JoinedSyllabus, 'mainSubject'>;
  selectedStudentGroupName: string;
  isSyllabusCurrentYear: boolean;
  onHomeworkVisibilityPress: () => void;
  onStudentVisibilityPress: () => void;
}

export const TeacherSyllabusOverview = ({
  syllabus,
  selectedStudentGroupName,
  isSyllabusCurrentYear,
  onHomeworkVisibilityPress,
  onStudentVisibilityPress,
  studentCountByDeliveryRateRange,
  isRefreshing,
  requestRefresh,
}: TeacherSyllabusOverviewProps) => (
  <ScrollView
    contentContainerStyle={styles.content}
    style={styles.page}
    {...getListRefreshProps({ onRefresh: requestRefresh, refreshing: isRefreshing })}
  >
    <SimpleSummaryCard
      callToAction="VER TODAS AS ATIVIDADES"
      color={getSyllabusColor(syllabus)}
      onPress={onHomeworkVisibilityPress}
      subtitle="Você quer visualizar o histórico de atividades da turma?"
      title={`HISTÓRICO DE ATIVIDADES - ${selectedStudentGroupName}`}
    />
    {isSyllabusCurrentYear && (
      <StudentSummaryCard
        callToAction="VER A TURMA"
        onPress={onStudentVisibilityPress}
        studentCountByDeliveryRateRange={studentCountByDeliveryRateRange}
        subtitle={
          <Text style={styles.subtitle}>
            Como foram as <Text style={styles.bold}>entregas por estudante</Text> nos últimos 60 dias?
          </Text>
        }
        title={`ESTUDANTES - ${selectedStudentGroupName}`}
      />
    )}
  </ScrollView>
);

const styles = styleSheet.create({
  page: { backgroundColor: colors.NEUTRAL_XXLIGHT, flex: 1 },
  content: { alignItems: 'center', flexGrow: 1, padding: 16 },
  subtitle: { color: colors.NEUTRAL_XDARK, fontFamily: 'Lato-Regular', fontSize: 14 },
  bold: { fontFamily: 'Lato-Bold' },
});
