import { memo } from 'react';
import { logError } from '@/common/reports/log';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { getFontScale } from '@/data/selectors/fontScale';
import { CloseButton } from '@/kit/buttons/CloseButton';
import { useIsBigScreen } from '@/kit/contexts/OrientationContext';
import { CarouselHeader } from '@/kit/headers/CarouselHeader';
import { getSyllabusChapterNumber } from '@/model/syllabi/chapterPlans';
import { refreshChapter } from '@/offline/refreshChapter';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { ChapterLectureHeaderNavigationInfo } from '@/ui/chapters/ChapterLectureHeaderNavigationInfo';
import type { Reading, ReadingLog } from '../createReadingLog';
import { useReading } from '../ReadingContext';
import { ChapterLectureActions } from './ChapterLectureActions';

interface ReadingHeaderProps {
  chapter: Reading['chapter'];
  isPreviewing: boolean;
  log: ReadingLog['log'];
  /** Whether notes stand beside the page. */
  showSideNotes: boolean;
  /** Absent where the window has no room for notes. */
  onShowSideNotes?: (isShown: boolean) => void;
  /** Absent where the bar beside the pages leads back. */
  onClose?: () => void;
}

/** Where the reader is, and the tools that their role has for the page. */
export const ReadingHeader = memo(function ReadingHeader({
  chapter,
  isPreviewing,
  log,
  showSideNotes,
  onShowSideNotes,
  onClose,
}: ReadingHeaderProps) {
  const dispatch = useAppDispatch();
  const user = useAppSelector((state) => state.user);
  const fontScale = useAppSelector(getFontScale);
  const isBig = useIsBigScreen();

  const refresh = () => void dispatch(refreshChapter(chapter.id, chapter.collectionId)).catch(logError);
  const toggleSideNotes =
    onShowSideNotes &&
    (() => {
      onShowSideNotes(!showSideNotes);
      log('SideNotes - Hide or Show', 'page', { Visible: !showSideNotes });
    });
  return (
    <CarouselHeader
      align={isBig ? 'center' : 'flex-start'}
      containerStyle={styles.bar}
      contentStyle={isBig && styles.centered}
      leftIcon={onClose && <CloseButton color={colors.NEUTRAL_XXDARK} onPress={onClose} testID="close-btn" />}
      rightIcon={
        <ChapterLectureActions
          canReport={!user.isStudent() && !isPreviewing}
          fontScale={fontScale}
          log={log}
          onFontScaleChosen={(_, name) => log('Font Size - Changed the font size', 'page', { 'Font size': name })}
          onSideNotesPress={toggleSideNotes}
          onRefresh={user.isAdmin() ? refresh : undefined}
          showSideNotes={showSideNotes}
          showTimer={user.isTeacher()}
        />
      }
    >
      <PageInView />
    </CarouselHeader>
  );
});

function PageInView() {
  const { chapter, syllabus, pageIndex } = useReading();
  return (
    <ChapterLectureHeaderNavigationInfo
      chapterNumber={syllabus && getSyllabusChapterNumber(syllabus, chapter.id)}
      pageNumber={pageIndex + 1}
      totalPages={chapter.cards.length}
    />
  );
}

const styles = styleSheet.create({
  bar: { borderBottomColor: colors.NEUTRAL_MEDIUM, borderBottomWidth: 1 },
  centered: { justifyContent: 'center' },
});
