/*
 * Draws the top of a student's page: picture, class and syllabus, name, a participation chip and a
 * bar of the delivered activities. The two counts are added up once, and the total serves both the
 * chip and the bar. A background colour switches the texts, the chip and the bar together to their
 * look for coloured ground. Pressing the bar's tooltip opens the explanation of the average, and
 * whether that is open is the only state.
 */
import { useState } from 'react';
import { Text, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { layoutConstants } from '@/common/styles/layoutConstants';
import { styleSheet } from '@/common/styles/styleSheet';
import { LabeledProgressBar } from '@/kit/feedback/LabeledProgressBar';
import { ProfilePicture } from '@/kit/media/ProfilePicture';
import { useHasLargeLetters } from '@/kit/useHasLargeLetters';
import { DeliveryAverageExplanation } from './DeliveryAverageExplanation';
import { ParticipationChip } from './ParticipationChip';

interface StudentExpandedContentHeaderProps {
  studentName: string;
  studentProfilePictureURI?: string | null;
  /**
   * Shown in one line with the syllabus title, as "7A - Física". When either is missing or empty
   * it is dropped together with the dash.
   */
  studentGroupName?: string;
  syllabusTitle?: string;
  studentDeliveredCount: number;
  /**
   * The activities that were not handed in, not the total: the delivered ones must not be counted
   * here again.
   */
  studentNotDeliveredCount: number;
  /** The colour of the syllabus. On it the texts are white. */
  backgroundColor?: string;
}

/** Stands above a student's activities: who the student is, and how many activities they handed in. */
export function StudentExpandedContentHeader({
  studentName,
  studentProfilePictureURI,
  studentGroupName = '',
  syllabusTitle,
  studentDeliveredCount,
  studentNotDeliveredCount,
  backgroundColor,
}: StudentExpandedContentHeaderProps) {
  // explain is the setter: true opens the explanation and false closes it.
  const [isExplained, explain] = useState(false);
  // Large letters leave room for fewer words on a line, so the texts may take three lines before
  // they are cut off.
  const numberOfLines = useHasLargeLetters() ? 3 : 1;
  // With 6 delivered and 2 not, the total is 8 and the chip gets a rate of 0.75. With both at 0
  // the chip is left out, because 0 divided by 0 is not a number, while the bar is still drawn
  // with a denominator of 0.
  const total = studentDeliveredCount + studentNotDeliveredCount;
  const color = backgroundColor ? colors.NEUTRAL_LIGHTEST : colors.NEUTRAL_XXDARK;
  return (
    <View style={{ backgroundColor: backgroundColor ?? colors.NEUTRAL_LIGHTEST }}>
      <View style={styles.column}>
        <View style={styles.row}>
          <ProfilePicture
            borderWidth={3}
            memberName={studentName}
            pictureSize={63}
            pictureURI={studentProfilePictureURI}
          />
          <View style={styles.facts}>
            <Text numberOfLines={numberOfLines} style={[styles.place, { color }]}>
              {[studentGroupName, syllabusTitle].filter(Boolean).join(' - ')}
            </Text>
            <Text accessibilityRole="header" numberOfLines={numberOfLines} style={[styles.name, { color }]}>
              {studentName}
            </Text>
            {total > 0 && (
              <ParticipationChip deliveryRate={studentDeliveredCount / total} switchColors={Boolean(backgroundColor)} />
            )}
          </View>
        </View>
        <LabeledProgressBar
          denominator={total}
          labelColorTheme={backgroundColor ? 'LIGHT' : 'DARK'}
          labelTitle="Entregas"
          numerator={studentDeliveredCount}
          onTooltipPress={() => explain(true)}
          progressUnitLabel="Atividades"
        />
      </View>
      <DeliveryAverageExplanation buttonColor={backgroundColor} onHide={() => explain(false)} visible={isExplained} />
    </View>
  );
}

/**
 * facts takes the width that the picture leaves, so a long name wraps or is cut off within the
 * row.
 */
const styles = styleSheet.create({
  column: {
    alignSelf: 'center',
    gap: 16,
    maxWidth: layoutConstants.CONTENT_WIDTH,
    paddingBottom: 8,
    paddingHorizontal: 16,
    width: '100%',
  },
  row: { alignItems: 'center', flexDirection: 'row', gap: 16 },
  facts: { flex: 1, gap: 4 },
  place: { fontFamily: 'Lato-Regular', fontSize: 14 },
  name: { fontFamily: 'Lato-Bold', fontSize: 18 },
});
