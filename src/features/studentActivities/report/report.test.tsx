import { fireEvent, screen } from '@testing-library/react-native';
import { makeDeliveryStatus } from '@/model/activities/fixtures';
import type { Activity } from '@/model/records/activity';
import type { ExerciseAnswerFeedback } from '@/model/records/answer';
import {
  assignment,
  grade,
  hasConfetti,
  information,
  inPoints,
  missed,
  openReport,
  pass,
  read,
} from './testing/openReport';

beforeEach(() => jest.useFakeTimers({ now: new Date(2024, 4, 10, 10) }));
afterEach(() => jest.useRealTimers());

const none = 'Sem nota atribuída';
const notReturned = 'A/o prof. ainda não devolveu a correção desta atividade.';
const fullAccess = 'Veja seu desempenho nas questões corrigidas';
const participation = 'Esta atividade avalia somente a participação';

const list = (sentence: string[], one: string[], two: string[]) => [
  'Questões',
  ...sentence,
  '01',
  ...one,
  '02',
  ...two,
];
const boxes = (title: string, grade: string, count: string) => [title, grade, 'Itens corrigidos', count];
const table = (sentence: string[], grades: string[], one: string[], two: string[]) => [
  ...sentence,
  ...['Itens', 'Comentários', ...grades],
  ...['Nº 01', 'Alternativa', ...one],
  ...['Nº 02', 'Dissertativa', ...two],
];

test.each<[string, Partial<Activity>, ExerciseAnswerFeedback[], inNew: string[], inOlder: string[]]>([
  [
    'the grade once all is graded',
    { gradedQuestionCount: 2, studentHomeworkGradeSum: 1.5 },
    [grade('two', 'two-1', '50%')],
    [
      ...['Desempenho:', '75%', 'Evoluindo!', expect.stringMatching(/^Você está entendendo/)],
      ...list([fullAccess], ['100% de acerto'], ['50% de acerto']),
    ],
    [
      ...boxes('Desempenho médio', '75%', '02/02'),
      ...table([fullAccess, information], ['% de acerto'], ['100%'], ['50%']),
    ],
  ],
  [
    'full marks',
    { gradedQuestionCount: 2, studentHomeworkGradeSum: 2 },
    [grade('two', 'two-1', '100%')],
    [
      ...['Desempenho:', '100%', 'Mandou bem!', 'Parabéns por não desistir! Se esforçar vale a pena :) '],
      ...list([fullAccess], ['100% de acerto'], ['100% de acerto']),
    ],
    [
      ...boxes('Desempenho médio', '100%', '02/02'),
      ...table([fullAccess, information], ['% de acerto'], ['100%'], ['100%']),
    ],
  ],
  [
    'that the teacher has returned nothing',
    { gradedQuestionCount: 0 },
    [],
    ['0 de 2 questões corrigidas', notReturned, ...list([fullAccess], ['100% de acerto'], [none])],
    [
      ...boxes('Desempenho médio', '___', '00/02'),
      ...table([fullAccess, information], ['% de acerto'], ['100%'], [none]),
    ],
  ],
  [
    'what half of the grades give',
    { gradedQuestionCount: 1, studentHomeworkGradeSum: 1 },
    [],
    [
      ...['1 de 2 questões corrigidas', 'Por enquanto, seu desempenho parcial é de 100%.'],
      ...list([fullAccess], ['100% de acerto'], [none]),
    ],
    [
      ...boxes('Desempenho médio', '___', '01/02'),
      ...table([fullAccess, information], ['% de acerto'], ['100%'], [none]),
    ],
  ],
  [
    'the points of an exam',
    { ...inPoints, gradedQuestionCount: 2, studentHomeworkGradeSum: 5.5 },
    [grade('two', 'two-1', '25%')],
    [
      ...['Nota:', '5,5/10,0', 'Explorando!', expect.stringMatching(/^É importante respeitar/)],
      ...list([fullAccess], ['4,0 de 4,0 pontos'], ['1,5 de 6,0 pontos']),
    ],
    [...boxes('Nota', '5,5/10,0', '02/02'), ...table([fullAccess, information], ['Notas'], ['4,0/4,0'], ['1,5/6,0'])],
  ],
  [
    'half of the points of an exam',
    { ...inPoints, gradedQuestionCount: 1, studentHomeworkGradeSum: 4 },
    [],
    [
      ...['1 de 2 questões corrigidas', 'Por enquanto, sua nota parcial é de 4,0 pontos.'],
      ...list([fullAccess], ['4,0 de 4,0 pontos'], [none]),
    ],
    [...boxes('Nota', '___/10,0', '01/02'), ...table([fullAccess, information], ['Notas'], ['4,0/4,0'], [none])],
  ],
  [
    'no grade where only the answers may be read',
    { accessConfiguration: 'answers_only', gradedQuestionCount: 2, studentHomeworkGradeSum: 2 },
    [],
    [
      ...['0 de 2 questões corrigidas', notReturned],
      ...list(['Veja as questões e suas próprias respostas'], [none], [none]),
    ],
    [
      ...boxes('Desempenho médio', '___', '---'),
      ...table(['Veja suas próprias respostas', information], ['% de acerto'], [none], [none]),
    ],
  ],
  [
    'no way in where nothing may be read',
    { accessConfiguration: 'no_access' },
    [],
    ['0 de 2 questões corrigidas', notReturned, ...list([], [none], [none])],
    [...boxes('Desempenho médio', '___', '---'), ...table([], ['% de acerto'], [none], [none])],
  ],
  [
    'that only taking part counts',
    { isGraded: false },
    [],
    list([participation, information], [], []),
    table([participation, information], [], [], []),
  ],
  [
    'that nothing was handed in',
    { deliveryStatus: makeDeliveryStatus(), gradedQuestionCount: 2, studentHomeworkGradeSum: 1 },
    [],
    list([missed], [none], [none]),
    [...boxes('Desempenho médio', '___', '---'), ...table([missed], ['% de acerto'], [none], [none])],
  ],
  [
    'an assignment and its grade',
    { ...assignment, assignmentType: 'research', gradedQuestionCount: 1, studentHomeworkGradeSum: 0.5 },
    [grade('0', '0-0-0-0-0', '50%')],
    [
      ...['Desempenho:', '50%', 'Explorando!', expect.stringMatching(/^É importante respeitar/)],
      ...['Trabalho', 'Veja seu desempenho no trabalho corrigido', '01', '50% de acerto'],
    ],
    [
      ...['Desempenho', '50%', 'Pesquisa: Frações', 'A/o prof. não comentou nesta atividade'],
      ...['Para rever a atividade e/ou a resposta, clique em Ver atividade', 'Ver atividade'],
    ],
  ],
  [
    'of an assignment the answer alone where no grade may be read',
    { ...assignment, accessConfiguration: 'answers_only', gradedQuestionCount: 1, studentHomeworkGradeSum: 0.5 },
    [],
    [notReturned, 'Trabalho', 'Veja o que foi pedido e sua resposta', information, '01', none],
    [
      ...['Desempenho', '---', 'Trabalho: Frações', 'A/o prof. não corrigiu esta atividade'],
      ...['Para rever a atividade e/ou a resposta, clique em Ver atividade', 'Ver atividade'],
    ],
  ],
  [
    'an assignment that waits for its grade',
    assignment,
    [],
    [notReturned, 'Trabalho', 'Veja o que foi pedido e sua resposta', information, '01', none],
    [
      ...['Desempenho', '---', 'Trabalho: Frações', 'A/o prof. não corrigiu esta atividade'],
      ...['Para rever a atividade e/ou a resposta, clique em Ver atividade', 'Ver atividade'],
    ],
  ],
])('shows %s', async (_, fields, feedbacks, inNew, inOlder) => {
  await openReport(fields, { feedbacks });
  expect(read()).toEqual(inNew);
  const mayOpen = fields.accessConfiguration !== 'no_access';
  expect(screen.queryAllByText('Acessar').length > 0).toBe(mayOpen);
  expect(hasConfetti()).toBe(inNew.includes('Mandou bem!'));
  screen.unmount();

  const { opened } = await openReport(fields, { feedbacks, isNew: false });
  expect(read()).toEqual(inOlder);
  fireEvent.press(screen.getByText(/^(Nº 02|Ver atividade)$/));
  await pass(100);
  expect(opened).toHaveLength(mayOpen ? 1 : 0);
});
