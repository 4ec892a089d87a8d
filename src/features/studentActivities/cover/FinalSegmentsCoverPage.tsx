import MaterialIcons from '@expo/vector-icons/MaterialIcons';
import { ScrollView, Text, View } from 'react-native';
import { getFirstPart } from '@/common/stringUtils';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { FloatingButtonPositioner } from '@/kit/buttons/FloatingButtonPositioner';
import { CenteredGrid } from '@/kit/layout/CenteredGrid';
import { ProfilePicture } from '@/kit/media/ProfilePicture';
import { isExam } from '@/model/activities/kinds';
import { getActivityChaptersLabelForFinalSegments } from '@/model/activities/labels';
import type { CoverPageProps } from './ActivityCoverFamily';
import { CoverHeader, ExamReminderCallout, getFullTitle, Separator, StyledText } from './coverParts';

/** The cover of an activity. However far somebody scrolls, `primaryButton` stays in view. */
export function FinalSegmentsCoverPage({
  activity,
  teacher,
  syllabusTitle,
  numberedChapters,
  ...props
}: CoverPageProps) {
  const chapters = isExam(activity) ? null : getActivityChaptersLabelForFinalSegments(numberedChapters);
  return (
    <View style={styles.page}>
      <CoverHeader activity={activity} onClose={props.onExitButtonPress} />
      {props.customHeader}
      <ScrollView contentContainerStyle={styles.scrolled}>
        <CenteredGrid>
          {isExam(activity) && (
            <ExamReminderCallout examHasStartedInAnotherSession={props.examHasStartedInAnotherSession} />
          )}
          <View style={styles.teacher}>
            <ProfilePicture pictureSize={48} pictureURI={teacher?.profilePictureURI} />
            <View style={styles.texts}>
              <StyledText size={16}>
                {[teacher?.name && `Prof. ${getFirstPart(teacher.name)}`, syllabusTitle].filter(Boolean).join(' - ')}
              </StyledText>
              {!!chapters && (
                <View style={styles.chapters}>
                  <MaterialIcons color={colors.NEUTRAL_XDARK} name="chrome-reader-mode" size={16} />
                  <Text numberOfLines={2} style={styles.chaptersLabel}>
                    {chapters}
                  </Text>
                </View>
              )}
            </View>
          </View>
          <StyledText isBold size={20}>
            {getFullTitle(activity)}
          </StyledText>
          <Separator />
          {props.children}
        </CenteredGrid>
      </ScrollView>
      <FloatingButtonPositioner>{props.primaryButton}</FloatingButtonPositioner>
    </View>
  );
}

const styles = styleSheet.create({
  page: { backgroundColor: colors.NEUTRAL_LIGHTEST, flex: 1 },
  scrolled: { paddingBottom: 86, paddingTop: 24 },
  teacher: { alignItems: 'center', flexDirection: 'row', gap: 12, marginBottom: 16 },
  texts: { flex: 1, gap: 4 },
  chapters: { alignItems: 'center', flexDirection: 'row', gap: 4 },
  chaptersLabel: { color: colors.NEUTRAL_XDARK, flex: 1, fontFamily: 'Lato-Regular', fontSize: 14 },
});
