import { ImageBackground, Text, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { DEPRECATED_TextButton } from '@/kit/buttons/DEPRECATED_TextButton';
import { BackButton } from '@/kit/buttons/iconButtons';
import { Header } from '@/kit/headers/Header';
import type { JoinedSyllabus } from '@/model/records/syllabus';
import { getCurrentDuration } from '@/model/syllabi/durations';
import { getSyllabusColor } from '@/model/syllabi/presentation';
import { schoolYearSegmentIdByYearId } from '@/model/tags/schoolYears';
import { Platform } from '@/platform/Platform';
import { PlanningDurationCard } from './PlanningDurationCard';

export type ReceiptPlan = Omit<JoinedSyllabus, 'joinedStudentGroups' | 'studentGroupsFromStudentGroupIds'>;

interface WaysOut {
  onBack(): void;
  onClose(): void;
}

interface ExpandedHeaderProps extends WaysOut {
  syllabus: ReceiptPlan;
  yearName: string;
  /** Whether the header fills a column beside the chapters, or stands above them. */
  isColumn: boolean;
}

export const BasicHeader = ({ onBack, onClose, color, text }: WaysOut & { color: string; text?: string }) => (
  <Header
    align="left"
    bgColor={color}
    leftComponent={<BackButton color={colors.NEUTRAL_LIGHTEST} onPress={onBack} testID="planning-receipt-back" />}
    rightComponent={
      <View style={styles.close}>
        <DEPRECATED_TextButton onPress={onClose} testID="planning-receipt-close" text="FECHAR" />
      </View>
    }
    textColor={colors.NEUTRAL_LIGHTEST}
  >
    {text}
  </Header>
);

export function ExpandedHeader({ syllabus, yearName, isColumn, onBack, onClose }: ExpandedHeaderProps) {
  const { expectedDuration, schoolYearId, subjects, title, year } = syllabus;
  const uri = subjects[0]?.imageBySchoolYearSegmentId?.[schoolYearSegmentIdByYearId[schoolYearId] ?? ''];
  return (
    <View style={isColumn ? styles.column : styles.above}>
      <ImageBackground
        imageStyle={styles.picture}
        source={uri ? { uri } : undefined}
        style={[styles.ground, isColumn ? styles.filled : styles.limited]}
      />
      <BasicHeader color={colors.TRANSPARENT} onBack={onBack} onClose={onClose} />
      <View style={[styles.texts, { marginBottom: isColumn ? 160 : 32 }]}>
        <Text accessibilityRole="header" maxFontSizeMultiplier={1} numberOfLines={1} style={styles.title}>
          {title}
        </Text>
        <Text style={styles.subtitle}>{`${yearName} - ${year}`}</Text>
      </View>
      <PlanningDurationCard
        currentDuration={getCurrentDuration(syllabus)}
        expectedDuration={expectedDuration}
        primaryColor={getSyllabusColor(syllabus)}
      />
    </View>
  );
}

const styles = styleSheet.create({
  close: { paddingRight: 16 },
  above: { paddingBottom: 32 },
  column: { width: 464 },
  ground: { backgroundColor: colors.NEUTRAL_DARKEST, left: 0, position: 'absolute', right: 0, top: 0 },
  filled: { bottom: 0 },
  limited: { height: Platform.OS === 'ios' ? 212 : 224 },
  picture: { opacity: 0.5 },
  texts: { paddingHorizontal: 16 },
  title: { color: colors.NEUTRAL_LIGHTEST, fontFamily: 'Lato-Bold', fontSize: 42 },
  subtitle: { color: colors.NEUTRAL_LIGHTEST, fontFamily: 'Lato-Regular', fontSize: 18 },
});
