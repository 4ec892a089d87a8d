import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { Text, View } from 'react-native';
import { clipWithDots, pluralize } from '@/common/stringUtils';
import { colors } from '@/common/styles/colors';
import type { GlyphName } from '@/common/styles/glyphs';
import { styleSheet } from '@/common/styles/styleSheet';
import { ChipButton } from '@/kit/buttons/ChipButton';
import { LabeledProgressBar } from '@/kit/feedback/LabeledProgressBar';
import { NativeTouchable } from '@/kit/touch/NativeTouchable';
import {
  getActivityTypeLabel,
  isAssignment,
  isExam,
  isHomeworkAtClassroom,
  isHomeworkAtHome,
} from '@/model/activities/kinds';
import type { Activity } from '@/model/records/activity';
import { ActivityCardDeadlineInfo } from './ActivityCardDeadlineInfo';
import { getTeacherCardFacts } from './getTeacherCardFacts';
import type { TeacherActivityCardProps } from './TeacherActivityCard';
import { TeacherActivityStatusTag } from './TeacherActivityStatusTag';

function getTypeLabel(activity: Activity) {
  if (isExam(activity)) return 'Prova';
  if (isAssignment(activity)) return 'Trabalho';
  if (isHomeworkAtHome(activity)) return 'Exercício para casa';
  return isHomeworkAtClassroom(activity) ? 'Exercício para sala' : getActivityTypeLabel(activity);
}

/** `TeacherActivityCard` for early school years. It has no menu: `kebabOptions` are left out. */
export function InitialSegmentsTeacherActivityCard(props: TeacherActivityCardProps) {
  const { activity, authorName, isActivityFullyGraded } = props;
  const { status, assignedCount, press, ...facts } = getTeacherCardFacts(props);
  const chapterNumbers = props.chapters.map(({ number }) => number).filter(Boolean);
  const questionCount = isAssignment(activity) ? 0 : activity.exerciseIds.length;
  return (
    <NativeTouchable accessible={false} disabled={!press} onPress={press}>
      <View style={styles.card} testID="activity-card">
        <Text style={styles.title}>
          <Text style={styles.bold}>{getTypeLabel(activity)}</Text>
          {`: ${activity.title || 'Atividade'}`}
        </Text>
        <Text numberOfLines={1} style={styles.text}>
          <Text style={styles.bold}>{props.studentGroupName}</Text>
          {authorName && ` - Prof. ${authorName}`}
        </Text>
        {chapterNumbers.length > 0 && (
          <Line
            icon="rocket"
            text={clipWithDots(`${pluralize(chapterNumbers.length, 'Capítulo')} ${chapterNumbers.join(', ')}`, 25)}
          />
        )}
        {questionCount > 0 && (
          <Line
            icon="format-list-numbered"
            text={`${questionCount} ${pluralize(questionCount, 'Questão', 'Questões')}`}
          />
        )}
        <View style={styles.tags}>
          <TeacherActivityStatusTag activity={activity} statusType="life-cycle" />
          {isActivityFullyGraded !== undefined && (
            <TeacherActivityStatusTag
              activity={activity}
              isActivityFullyGraded={isActivityFullyGraded}
              statusType="grading"
            />
          )}
        </View>
        {status !== 'draft' && status !== 'offline' && (
          <ActivityCardDeadlineInfo
            activityLifeCycleStatus={status}
            endDate={activity.endDate}
            startDate={activity.startDate}
            style={styles.deadline}
          />
        )}
        <View style={styles.foot}>
          {status === 'closed' && (
            <LabeledProgressBar
              denominator={assignedCount}
              labelTitle="Entregas"
              numerator={facts.deliveredCount}
              progressUnitLabel="estudantes"
            />
          )}
          {status === 'scheduled' && (
            <Text style={styles.text}>{`Para ${assignedCount} ${pluralize(assignedCount, 'estudante')}`}</Text>
          )}
          {facts.hasPerformance && (
            <LabeledProgressBar
              denominator={facts.bestAverage}
              labelTitle="Desempenho Médio"
              numerator={props.activityGradeAverage}
            />
          )}
        </View>
        {press && (
          <View style={styles.action}>
            <ChipButton
              accessibilityLabel={facts.buttonName}
              label="Acessar"
              onPress={press}
              paddingHorizontal={47}
              size="XLARGE"
              type="BORDERED"
            />
          </View>
        )}
      </View>
    </NativeTouchable>
  );
}

const Line = ({ icon, text }: { icon: GlyphName<'MaterialCommunityIcons'>; text: string }) => (
  <View style={styles.line}>
    <MaterialCommunityIcons color={colors.NEUTRAL_XDARK} name={icon} size={14} />
    <Text style={styles.text}>{text}</Text>
  </View>
);

const styles = styleSheet.create({
  card: {
    backgroundColor: colors.NEUTRAL_LIGHTEST,
    borderColor: colors.NEUTRAL_LIGHT,
    borderRadius: 32,
    borderWidth: 2,
    gap: 4,
    marginBottom: 16,
    minHeight: 160,
    padding: 16,
  },
  title: { color: colors.NEUTRAL_DARKEST, fontFamily: 'Nunito-Regular', fontSize: 20, lineHeight: 32 },
  bold: { fontFamily: 'Nunito-Bold' },
  text: { color: colors.NEUTRAL_XDARK, flexShrink: 1, fontFamily: 'Nunito-Regular', fontSize: 14, lineHeight: 21 },
  line: { alignItems: 'center', flexDirection: 'row', gap: 6 },
  tags: { flexDirection: 'row', gap: 8, marginVertical: 4 },
  deadline: { color: colors.NEUTRAL_DARKEST, fontFamily: 'Nunito-Bold', lineHeight: 24 },
  foot: { columnGap: 16, flexDirection: 'row', flexWrap: 'wrap', rowGap: 12 },
  action: { alignItems: 'flex-end' },
});
