import type { ComponentProps } from 'react';
import { ExplanationModal } from '@/ui/reports/ExplanationModal';

type DeliveryAverageExplanationProps = Pick<
  ComponentProps<typeof ExplanationModal>,
  'buttonColor' | 'onHide' | 'visible'
>;

const explanation = 'A média de entrega é referente apenas às atividades já encerradas';

/** Opens when somebody presses the average of a student or of a class. */
export const DeliveryAverageExplanation = (modal: DeliveryAverageExplanationProps) => (
  <ExplanationModal {...modal} title="Média de entrega">
    {explanation}
  </ExplanationModal>
);
