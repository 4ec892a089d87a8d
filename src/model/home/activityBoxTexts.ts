import { padDigits } from '@/common/stringUtils';
import type { StudentActivityStatus } from '@/model/activities/lifeCycle';
import type { Activity } from '@/model/records/activity';

interface BoxTexts {
  action?: string;
  status?: string;
}

const texts: Record<StudentActivityStatus, BoxTexts> = {
  scheduled: {},
  'open-not-delivered': { action: 'Fazer' },
  'open-in-progress': { action: 'Continuar', status: 'Falta terminar' },
  'open-delivered': { action: 'Abrir Atividade', status: 'Entregue' },
  'closed-not-delivered': { action: 'Abrir Relatório', status: 'Não entregue' },
  'closed-delivered-not-graded': { action: 'Abrir Relatório', status: 'Entregue' },
  'closed-delivered-graded': { action: 'Abrir Relatório', status: 'Entregue' },
};

// Take `status` from `statusClock`, as a press on the card does: otherwise the press may not do what the text says.
export const getActionText = (status: StudentActivityStatus) => texts[status].action;
export const getNonExamActivityStatusLabel = (status: StudentActivityStatus) => texts[status].status;

/** "01 Questão", "12 Questões"; undefined without exercises. */
export function getNumberOfExercises({ exerciseIds }: Pick<Activity, 'exerciseIds'>) {
  const count = exerciseIds.length;
  return count ? `${padDigits(count, 2)} ${count === 1 ? 'Questão' : 'Questões'}` : undefined;
}
