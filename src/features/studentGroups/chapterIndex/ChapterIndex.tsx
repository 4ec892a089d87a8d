import MaterialIcons from '@expo/vector-icons/MaterialIcons';
import { memo } from 'react';
import { Text, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { SafeDimensions } from '@/common/styles/SafeDimensions';
import { styleSheet } from '@/common/styles/styleSheet';
import { getSelectedSyllabusInterval } from '@/data/selectors/syllabusIntervals';
import { useIsBigScreen } from '@/kit/contexts/OrientationContext';
import type { ChapterTabKey } from '@/model/chapters/chapterTabs';
import { doesSyllabusIntervalAllowCheckInsAndCheckOuts, isSyllabusIntervalCurrent } from '@/model/syllabi/intervals';
import { isFeatureEnabled } from '@/store/features/isFeatureEnabled';
import { useAppSelector, useIsStudent } from '@/store/hooks';
import { ChapterCard, type ChapterRow } from '@/ui/chapters/card/ChapterCard';
import { ChapterProgress } from '@/ui/chapters/progress/ChapterProgress';
import type { SyllabusOfClass } from './SyllabusOfClass';
import type { ChapterActions } from './useChapterActions';

interface ChapterIndexProps {
  actions: ChapterActions;
  chapterData: ChapterRow;
  onOpenChapter: (row: ChapterRow, tab?: ChapterTabKey) => void;
  syllabus: SyllabusOfClass;
}

/** The card of a chapter: how far the class is with it, and what the user can do there. */
export const ChapterIndex = memo(function ChapterIndex({
  actions,
  chapterData,
  onOpenChapter,
  syllabus,
}: ChapterIndexProps) {
  const { chapterDescription, isActive, isFinished, isStarted, published } = chapterData;
  const isBig = useIsBigScreen();
  const isStudent = useIsStudent();
  const isTeacher = useAppSelector(({ user }) => user.isTeacher());
  const interval = useAppSelector(getSelectedSyllabusInterval);
  const isCurrent = isSyllabusIntervalCurrent(interval);
  const canRate = useAppSelector((state) => !isStudent && isFeatureEnabled(state, 'teacher-chapter-rating'));

  const canCreate = isCurrent && isTeacher && isActive && published;
  const showChapterRating = canRate && !isFinished && published;
  const hasCounts = chapterData.numberOfActivities + chapterData.numberOfExtraContents > 0;
  const height = showChapterRating ? 130 : 100;
  const renderProgress = () => {
    if (!published) return <ChapterNotPublishedIndicator />;
    if (isFinished) return null;
    return (
      <View style={styles.progress}>
        <ChapterProgress
          actionOrigin="Home"
          chapterId={chapterDescription.id}
          isSyllabusIntervalCurrent={isCurrent}
          modalMinHeight={SafeDimensions.get('window').height - 190}
          navigateToChapterRatingScene={() =>
            actions.rateChapter(chapterDescription, 'content', 'Conclusão de Capítulo')
          }
          syllabus={syllabus}
        />
      </View>
    );
  };
  return (
    <ChapterCard
      canCreateHomeworkAndExtraContent={canCreate}
      cardContentHeight={isActive ? (isBig ? 145 : undefined) : height}
      cardContentIsVertical={!isBig && (isTeacher ? isStarted : isActive)}
      chapterData={chapterData}
      chapterExtraInformation={
        !isStudent && doesSyllabusIntervalAllowCheckInsAndCheckOuts(interval) && renderProgress()
      }
      chapterStatus={<StatusText isStudent={isStudent} {...chapterData} />}
      chapterTextColor={colors.NEUTRAL_XDARK}
      fullyClickable
      isTeacher={isTeacher}
      offlineChapterIndicator={
        chapterDescription.pinned && (
          <MaterialIcons
            accessibilityLabel="Disponível sem internet"
            name="cloud-done"
            size={18}
            color={colors.NEUTRAL_MEDIUM}
          />
        )
      }
      onChapterRatingPress={actions.rateChapter}
      onCreateHomework={() => actions.createHomework(chapterDescription.id)}
      onCreateMaterial={() => actions.createMaterial(chapterDescription.id)}
      onOpenChapter={(tab) => onOpenChapter(chapterData, tab)}
      showActivityAndExtraContentCountButtons={hasCounts}
      showChapterRating={showChapterRating}
      showFooter={isStarted}
      showHomeworksAndExtraContents={(isStarted && hasCounts) || canCreate}
      showThumbnail={!isFinished || !isTeacher}
    />
  );
});

const ChapterNotPublishedIndicator = () => <Text style={styles.unpublished}>Não publicado</Text>;

const statusTexts = {
  student: { started: 'Professor(a) iniciou', finished: 'Professor(a) concluiu' },
  teacher: { started: 'Iniciado com a turma', finished: 'Concluído' },
};

function StatusText({ isStudent, isStarted, isFinished }: { isStudent: boolean } & ChapterRow) {
  if (!isStarted && !isFinished) return null;
  const text = statusTexts[isStudent ? 'student' : 'teacher'][isFinished ? 'finished' : 'started'];
  const color = isStudent && isFinished ? colors.NEUTRAL_XDARK : colors.NEW_GREEN;
  return <Text style={{ color }}>{` - ${text}`}</Text>;
}

const styles = styleSheet.create({
  progress: { alignItems: 'flex-start', marginTop: 8 },
  unpublished: { color: colors.NEUTRAL_XDARK, fontFamily: 'Lato-Bold', fontSize: 14, marginTop: 8 },
});
