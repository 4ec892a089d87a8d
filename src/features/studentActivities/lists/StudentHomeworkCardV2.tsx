import { PixelRatio, Text, View } from 'react-native';
import { padDigits, pluralize } from '@/common/stringUtils';
import { colors } from '@/common/styles/colors';
import { isSmallerThanIPhone6 } from '@/common/styles/screenUtils';
import { styleSheet } from '@/common/styles/styleSheet';
import { Chip } from '@/kit/buttons/Chip';
import { NativeTouchable } from '@/kit/touch/NativeTouchable';
import { getSituationDisplayName } from '@/model/activities/kinds';
import { getActionText } from '@/model/activities/labels';
import type { Activity } from '@/model/records/activity';
import { HomeworkCardFrame } from './HomeworkCardFrame';

interface StudentHomeworkCardV2Props {
  /** 0 for a chapter outside of the plan. */
  chapterNumber: number;
  chapterTitle: string;
  deadline: Date | null;
  hasExceededDeadline: boolean;
  hasStudentSubmitted?: boolean;
  homeworkTitle: string;
  intendedSituation: NonNullable<Activity['intendedSituation']>;
  /** Begun and not handed in; never so after the deadline. */
  isHomeworkInProgress: boolean;
  numberOfExercises: number;
  onPress(): void;
  primaryColor: string;
  /** Average result of the corrected questions, in per cent; null if no question is corrected. */
  studentHomeworkGradeAverage: number | null;
  syllabusName: string;
}

function getStatus({ hasStudentSubmitted, hasExceededDeadline, isHomeworkInProgress }: StudentHomeworkCardV2Props) {
  if (hasStudentSubmitted && !hasExceededDeadline) return { label: 'você já respondeu', color: colors.GREEN };
  if (isHomeworkInProgress) return { label: 'em andamento', color: colors.GOLD };
  if (hasExceededDeadline && !hasStudentSubmitted) return { label: 'não foi entregue', color: colors.STRONG_RED };
}

/** "02 questões". */
export const countQuestions = (count: number) => `${padDigits(count, 2)} ${pluralize(count, 'questão', 'questões')}`;

/** A homework in the list of a chapter of the older format. */
export function StudentHomeworkCardV2(props: StudentHomeworkCardV2Props) {
  const { hasExceededDeadline, hasStudentSubmitted = false, isHomeworkInProgress, primaryColor } = props;
  const { studentHomeworkGradeAverage: average } = props;
  const outcome = hasStudentSubmitted ? 'delivered' : hasExceededDeadline ? 'not delivered' : undefined;
  return (
    <NativeTouchable onPress={props.onPress} testID="new-homework-card">
      <View>
        <HomeworkCardFrame
          deadline={props.deadline}
          isTall={Boolean(outcome) || isHomeworkInProgress}
          outcome={outcome}
          primaryColor={primaryColor}
        >
          <Text style={[styles.text, styles.bold]} testID="header-text">
            {`Para ${getSituationDisplayName(props.intendedSituation)} • ${countQuestions(props.numberOfExercises)}`}
          </Text>
          <Text numberOfLines={1} style={[styles.text, styles.bold, { color: primaryColor }]}>
            {props.syllabusName}
          </Text>
          <Text numberOfLines={2} style={styles.title}>
            {props.homeworkTitle}
          </Text>
          <Text numberOfLines={1} style={styles.text}>
            {`Cap. ${padDigits(props.chapterNumber, 2)} - ${props.chapterTitle}`}
          </Text>
          <StatusChip {...getStatus(props)} />
          {hasStudentSubmitted && hasExceededDeadline && average !== null && (
            <Text style={styles.text}>
              <Text style={styles.bold}>{`${average}%`}</Text> de acerto nas questões corrigidas
            </Text>
          )}
          <Text style={[styles.text, styles.action, { color: primaryColor }]}>
            {getActionText(hasStudentSubmitted, hasExceededDeadline, isHomeworkInProgress)}
          </Text>
        </HomeworkCardFrame>
      </View>
    </NativeTouchable>
  );
}

function StatusChip({ label, color }: { label?: string; color?: string }) {
  if (!label) return null;
  const isSmall = isSmallerThanIPhone6();
  return (
    <Chip
      backgroundColor={color}
      scale={PixelRatio.getFontScale()}
      style={[styles.chip, { minWidth: isSmall ? 94 : 116 }]}
      testID={label}
      width="auto"
    >
      <Text style={[styles.status, { fontSize: isSmall ? 8 : 9 }]}>{label}</Text>
    </Chip>
  );
}

const styles = styleSheet.create({
  text: { color: colors.NEUTRAL_XXDARK, fontFamily: 'Lato-Regular', fontSize: 14 },
  bold: { fontFamily: 'Lato-Bold' },
  title: { color: colors.NEUTRAL_XXDARK, fontFamily: 'Lato-Bold', fontSize: 16 },
  chip: { alignSelf: 'flex-start', marginVertical: 8 },
  status: { color: colors.NEUTRAL_LIGHTEST, fontFamily: 'Lato-Bold', textTransform: 'uppercase' },
  action: { fontFamily: 'Lato-Bold', marginTop: 'auto', textAlign: 'right', textTransform: 'uppercase' },
});
