import { ChipButton } from '@/kit/buttons/ChipButton';
import { Outcome } from './Outcome';

export const ActivityNotFoundErrorIndicator = ({ onExitButtonPress }: { onExitButtonPress(): void }) => (
  <Outcome
    emoji="🔎"
    subTitle="Provavelmente seu(sua) professor(a) excluiu essa atividade."
    title="Ops... Atividade não encontrada."
  >
    <ChipButton label="Sair da atividade" onPress={onExitButtonPress} size="LARGE" />
  </Outcome>
);
