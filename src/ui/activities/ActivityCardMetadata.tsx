import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import type { ReactNode } from 'react';
import { View } from 'react-native';
import { clipWithDots, pluralize } from '@/common/stringUtils';
import { colors } from '@/common/styles/colors';
import type { GlyphName } from '@/common/styles/glyphs';
import { styleSheet } from '@/common/styles/styleSheet';
import { getActivityChaptersLabelForFinalSegments, type NumberedChapter } from '@/model/activities/labels';
import type { Activity } from '@/model/records/activity';
import type { StudentGroup } from '@/model/records/studentGroup';
import { ActivityCardText } from './ActivityBaseCard';

interface ActivityCardMetadataProps {
  activityType: Activity['type'];
  /** Absent when nobody knows the author's name. */
  author?: string;
  /** The syllabus for a student, the class for a teacher. */
  scope: string;
  chapters: NumberedChapter[];
  numOfQuestions: number;
  activity?: { studentGroup?: Pick<StudentGroup, 'schoolUnit'> | null };
  isSchoolChain?: boolean;
  schoolUnitName?: string;
  lifeCycleStatusTag?: ReactNode;
  gradingStatusTag?: ReactNode;
}

/** The scope and the author share a line of this many characters. */
const lineLength = 30;

export function ActivityCardMetadata({
  activityType,
  author,
  scope,
  chapters,
  numOfQuestions,
  activity,
  isSchoolChain = false,
  schoolUnitName,
  lifeCycleStatusTag,
  gradingStatusTag,
}: ActivityCardMetadataProps) {
  const unit = schoolUnitName || (isSchoolChain && activity?.studentGroup?.schoolUnit);
  const chaptersLabel = getActivityChaptersLabelForFinalSegments(chapters);
  return (
    <View style={styles.lines}>
      {!!unit && <Info icon="domain" text={clipWithDots(unit, 10)} />}
      <ActivityCardText style={styles.text}>
        <ActivityCardText style={[styles.text, styles.bold]}>{clipWithDots(scope, lineLength)}</ActivityCardText>
        {!!author && scope.length < 27 && clipWithDots(`${scope && ' - '}${author}`, lineLength - scope.length)}
      </ActivityCardText>
      {!!chaptersLabel && <Info icon="book-open" text={clipWithDots(chaptersLabel, 35)} />}
      {activityType !== 'assignment' && numOfQuestions > 0 && (
        <Info
          icon="format-list-numbered"
          text={`${numOfQuestions} ${pluralize(numOfQuestions, 'Questão', 'Questões')}`}
        />
      )}
      {(lifeCycleStatusTag || gradingStatusTag) && (
        <View style={styles.tags}>
          {lifeCycleStatusTag}
          {gradingStatusTag}
        </View>
      )}
    </View>
  );
}

const Info = ({ icon, text }: { icon: GlyphName<'MaterialCommunityIcons'>; text: string }) => (
  <View style={styles.info}>
    <MaterialCommunityIcons name={icon} size={12} color={colors.NEUTRAL_XDARK} />
    <ActivityCardText style={[styles.text, styles.beside]}>{text}</ActivityCardText>
  </View>
);

const styles = styleSheet.create({
  lines: { gap: 4 },
  info: { alignItems: 'center', flexDirection: 'row', gap: 6 },
  text: { color: colors.NEUTRAL_XDARK },
  beside: { flexShrink: 1 },
  bold: { fontFamily: 'Lato-Bold' },
  tags: { flexDirection: 'row', flexWrap: 'wrap', gap: 8, marginTop: 4 },
});
