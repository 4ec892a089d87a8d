import type { AccessConfiguration, ActivityType } from '@/model/records/activity';
import { type AccessText, participationText } from './access';

export type ActivityPerformanceLevel = 'LOW' | 'MEDIUM' | 'HIGH';

/** For a student's own report, where only 100% counts as high. */
export function getActivityPerformanceLevel(fraction: number): ActivityPerformanceLevel {
  const percentage = Math.round(100 * fraction);
  if (percentage < 70) return 'LOW';
  return percentage < 100 ? 'MEDIUM' : 'HIGH';
}

const questionListInformativeTextByAccessConfiguration: Record<AccessConfiguration, string> = {
  answers_and_solutions: 'Veja o gabarito e a resolução das questões',
  answers_only: 'Veja as questões e suas próprias respostas',
  full_access: 'Veja seu desempenho nas questões corrigidas',
  no_access: '',
};

const assignmentText: AccessText = {
  title: 'Veja a proposta do trabalho e sua resposta',
  explanationText: 'Você pode ver a proposta do trabalho e a sua resposta enviada.',
};

interface Report {
  activityType: ActivityType;
  accessConfiguration?: AccessConfiguration | null;
  isActivityDelivered: boolean;
  /** False where only taking part counts. */
  isActivityGradable: boolean;
  percentualGrade: number | null;
}

/** The text above the questions of a student's report, and what a button beside it explains, if there is one. */
export function getQuestionListInformativeText({
  activityType,
  accessConfiguration,
  isActivityDelivered,
  isActivityGradable,
  percentualGrade,
}: Report): { text: string; information?: AccessText } {
  if (!isActivityDelivered) return { text: 'Você não entregou esta atividade' };
  if (!isActivityGradable) return { text: participationText.title, information: participationText };
  if (activityType !== 'assignment' || accessConfiguration === 'no_access') {
    return {
      text: (accessConfiguration && questionListInformativeTextByAccessConfiguration[accessConfiguration]) ?? '',
    };
  }
  return percentualGrade === null
    ? { text: 'Veja o que foi pedido e sua resposta', information: assignmentText }
    : { text: 'Veja seu desempenho no trabalho corrigido' };
}
