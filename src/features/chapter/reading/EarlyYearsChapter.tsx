import { MobileAccessBlocker } from '@/kit/feedback/MobileAccessBlocker';
import type { Reading } from './createReadingLog';
import { useReadingLog } from './useReadingLog';

type EarlyYearsChapterProps = Omit<Reading, 'pageIndex'> & { onClose(): void };

/** Young pupils read their chapters on a computer. */
export function EarlyYearsChapter({ chapter, syllabus, onClose }: EarlyYearsChapterProps) {
  useReadingLog({ chapter, syllabus, pageIndex: 0 });
  return (
    <MobileAccessBlocker
      exitButtonLabel="Voltar"
      featureDescriptionText="navegar no Orvana para Fundamental Anos Iniciais"
      handleExitButtonPress={onClose}
    />
  );
}
