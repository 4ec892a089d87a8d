import { MobileAccessBlocker } from '@/ui/feedback/MobileAccessBlocker';
import type { Reading } from './createReadingLog';
import { useReadingLog } from './useReadingLog';

/** Young pupils read their chapters on a computer. */
export function EarlyYearsChapter({ onClose, ...reading }: Reading & { onClose(): void }) {
  useReadingLog(reading);
  return (
    <MobileAccessBlocker
      exitButtonLabel="Voltar"
      featureDescriptionText="navegar no Orvana para Fundamental Anos Iniciais"
      handleExitButtonPress={onClose}
    />
  );
}
