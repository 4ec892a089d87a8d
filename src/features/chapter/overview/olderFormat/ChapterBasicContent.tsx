import { useCallback } from 'react';
import { View } from 'react-native';
import { getFirstPart } from '@/common/stringUtils';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { useNavigator } from '@/kit/contexts/NavigatorContext';
import { type ScrollableViewProps, ScrollViewWithSVP } from '@/kit/headers/ScrollViewWithSVP';
import type { Chapter } from '@/model/models/Chapter';
import type { Syllabus } from '@/model/records/syllabus';
import { defaultSubjectColors } from '@/model/subjects/knownSubjects';
import { useAppSelector, useFeature } from '@/store/hooks';
import { openSupportText } from '../openSupportText';
import { ChapterExercisesPreview } from './ChapterExercisesPreview';
import { ChapterVideos } from './ChapterVideos';
import { ContentSection } from './ContentSection';
import { PagesPreview } from './PagesPreview';
import { SupportText } from './SupportText';
import type { usePracticeFacts } from './usePracticeFacts';
import { ViewingDraftSelector } from './ViewingDraftSelector';

export interface ChapterBasicContentProps {
  chapter: Chapter;
  /** Absent in previews of a chapter that nobody planned. */
  syllabus?: Syllabus;
  isPreviewing: boolean;
  scrollableViewProps?: ScrollableViewProps;
  practice: ReturnType<typeof usePracticeFacts>;
}

const noTags = {};

/** The pages and exercises in miniature, the support text and the videos. */
export function ChapterBasicContent(props: ChapterBasicContentProps) {
  const { chapter, syllabus, isPreviewing, scrollableViewProps, practice } = props;
  const { id: chapterId, versionId, exclusiveExercises, supportTextUrl } = chapter;
  const { color: primaryColor, secondaryColor } = chapter.subject ?? defaultSubjectColors;
  const navigator = useNavigator();
  const user = useAppSelector((state) => state.user);
  const hasSupportText = useFeature('support-text');
  const syllabusId = syllabus?.id;

  const openExercise = useCallback(
    (initialExerciseId: string) =>
      navigator.present({
        screen: 'ChapterExercises',
        props: { syllabusId, chapterId, versionId, initialExerciseId },
      }),
    [navigator, syllabusId, chapterId, versionId],
  );
  const ofExercises = {
    ...practice,
    onCardPress: openExercise,
    primaryColor,
    showIsNewTag: !user.isStudent(),
    userFirstName: getFirstPart(user.name),
  };
  return (
    <ScrollViewWithSVP
      scrollableViewProps={scrollableViewProps}
      showsVerticalScrollIndicator={false}
      style={styles.page}
    >
      <ContentSection
        hasCards
        action={isPreviewing && user.isAdmin() && <ViewingDraftSelector chapterId={chapterId} versionId={versionId} />}
        iconName="chrome-reader-mode"
        primaryColor={primaryColor}
        title="Conteúdo"
      >
        <PagesPreview
          chapter={chapter}
          isPreviewing={isPreviewing}
          primaryColor={primaryColor}
          secondaryColor={secondaryColor ?? primaryColor}
          syllabusId={syllabusId}
        />
      </ContentSection>
      {hasSupportText && !!supportTextUrl && (
        <View style={styles.supportText}>
          <SupportText onPress={() => openSupportText(chapter, syllabusId)} />
        </View>
      )}
      {practice.exercises.length > 0 && (
        <ContentSection hasCards iconName="playlist-add-check" primaryColor={primaryColor} title="Questões do capítulo">
          <ChapterExercisesPreview
            {...ofExercises}
            answersCorrectnessByExerciseId={practice.correctness}
            showExercisePracticeCard={practice.canPractise}
          />
        </ContentSection>
      )}
      {exclusiveExercises.length > 0 && !user.isStudent() && (
        <ContentSection hasCards iconName="stars" primaryColor={primaryColor} title="Questões exclusivas">
          <ChapterExercisesPreview
            {...ofExercises}
            answersCorrectnessByExerciseId={noTags}
            exercises={exclusiveExercises}
            showExercisePracticeCard={false}
          />
        </ContentSection>
      )}
      <ChapterVideos chapter={chapter} primaryColor={primaryColor} syllabus={syllabus} />
    </ScrollViewWithSVP>
  );
}

const styles = styleSheet.create({
  page: { backgroundColor: colors.NEUTRAL_XXLIGHT },
  supportText: { paddingBottom: 17, paddingTop: 15 },
});
