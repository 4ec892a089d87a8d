import { MobileAccessBlocker } from '@/kit/feedback/MobileAccessBlocker';
import type { FirstPlaceInChapter } from './ChapterLecture';
import type { Reading } from './createReadingLog';
import { useReadingLog } from './useReadingLog';

type EarlyYearsChapterProps = Omit<Reading, 'pageIndex'> & FirstPlaceInChapter & { onClose(): void };

/** Takes the place of a chapter for young pupils, and says that it opens only on a computer. */
export function EarlyYearsChapter({ chapter, syllabus, selectedCardIndex = 0, onClose }: EarlyYearsChapterProps) {
  useReadingLog({ chapter, syllabus, pageIndex: chapter.cards[selectedCardIndex] ? selectedCardIndex : 0 });
  return (
    <MobileAccessBlocker
      exitButtonLabel="Voltar"
      featureDescriptionText="navegar no Orvana para Fundamental Anos Iniciais"
      handleExitButtonPress={onClose}
    />
  );
}
