import AntDesign from '@expo/vector-icons/AntDesign';
import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { Text, View } from 'react-native';
import { pluralize } from '@/common/stringUtils';
import { styleSheet } from '@/common/styles/styleSheet';
import type { JoinedSyllabus, Syllabus } from '@/model/records/syllabus';
import { hasAllDataForDelayedChapterCalculations } from '@/model/syllabi/chapterPlans';
import { countDelayedChapters, type PeriodWithChapterData } from '@/model/syllabi/planningRows';
import { getSyllabusColor } from '@/model/syllabi/presentation';

interface DelayedChaptersInformationProps {
  syllabus: Pick<Syllabus, 'periods'> & Partial<Pick<JoinedSyllabus, 'mainSubject'>>;
  /** Of the same syllabus. */
  periodsWithChapterData: readonly PeriodWithChapterData<unknown>[];
}

/**
 * Whether the classes keep up with the plan. An empty line if a chapter has no expected check-out date, or no chapter
 * is due yet.
 */
export function DelayedChaptersInformation({ syllabus, periodsWithChapterData }: DelayedChaptersInformationProps) {
  if (!hasAllDataForDelayedChapterCalculations(syllabus)) return <View style={styles.unknown} />;
  const count = countDelayedChapters(periodsWithChapterData);
  const color = getSyllabusColor(syllabus);
  return (
    <View style={styles.row}>
      {count > 0 ? (
        <MaterialCommunityIcons name="alert" size={17} color={color} />
      ) : (
        <AntDesign name="check-circle" size={17} color={color} />
      )}
      <Text style={[styles.text, { color }]}>
        {count > 0 ? `${count} ${pluralize(count, 'capítulo')} com atraso` : 'Capítulos em dia'}
      </Text>
    </View>
  );
}

const styles = styleSheet.create({
  unknown: { height: 16 },
  row: { alignItems: 'center', flexDirection: 'row' },
  text: { fontFamily: 'Lato-Bold', fontSize: 14, marginLeft: 12 },
});
