import { View } from 'react-native';
import { logError } from '@/common/reports/log';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { CloseButton } from '@/kit/buttons/CloseButton';
import { FontScaleButtonContainer } from '@/kit/buttons/FontScaleButtonContainer';
import { RefreshButton } from '@/kit/buttons/iconButtons';
import { ReportProblemButton } from '@/kit/buttons/ReportProblemButton';
import { useIsBigScreen } from '@/kit/contexts/OrientationContext';
import { CarouselHeader } from '@/kit/headers/CarouselHeader';
import type { Chapter } from '@/model/models/Chapter';
import { refreshChapter } from '@/offline/refreshChapter';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { ChapterLectureHeaderNavigationInfo } from '@/ui/chapters/ChapterLectureHeaderNavigationInfo';
import type { LogPractice } from './createPracticeLog';

interface PracticeHeaderProps {
  chapter: Chapter;
  /** Its place in the syllabus; 0 when it has none. */
  chapterNumber?: number | null;
  /** The number of the question in view, from 1. */
  position: number;
  count: number;
  log: LogPractice;
  onClose(): void;
  onReport(): void;
}

/** Where the reader is among the questions, and the tools for them. */
export function PracticeHeader({ chapter, chapterNumber, position, count, log, ...props }: PracticeHeaderProps) {
  const dispatch = useAppDispatch();
  const isAdmin = useAppSelector(({ user }) => user.isAdmin());
  const isBig = useIsBigScreen();
  return (
    <CarouselHeader
      align={isBig ? 'center' : 'flex-start'}
      containerStyle={styles.bar}
      contentStyle={isBig && styles.centered}
      leftIcon={<CloseButton color={colors.NEUTRAL_XXDARK} onPress={props.onClose} testID="close-btn" />}
      rightIcon={
        <View style={styles.tools}>
          {isAdmin && (
            <RefreshButton
              color={colors.BUTTON_BLUE_MEDIUM}
              onPress={() => void dispatch(refreshChapter(chapter.id, chapter.collectionId)).catch(logError)}
              size={24}
            />
          )}
          <FontScaleButtonContainer
            buttonColor={colors.BUTTON_BLUE_MEDIUM}
            isBordered={false}
            onChosen={(_, name) => log('changedLetters', { 'Font size': name })}
          />
          <ReportProblemButton
            accessibilityLabel="Reportar exercício"
            color={colors.BUTTON_BLUE_MEDIUM}
            onPress={props.onReport}
            testID="report-problem-btn"
          />
        </View>
      }
    >
      <ChapterLectureHeaderNavigationInfo
        chapterNumber={chapterNumber}
        noun="Questão"
        pageNumber={position}
        totalPages={count}
      />
    </CarouselHeader>
  );
}

const styles = styleSheet.create({
  bar: { borderBottomColor: colors.NEUTRAL_MEDIUM, borderBottomWidth: 1 },
  centered: { justifyContent: 'center' },
  tools: { alignItems: 'center', flexDirection: 'row' },
});
