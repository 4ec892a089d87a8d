import { render, screen } from '@testing-library/react-native';
import type { ReactElement } from 'react';
import { Text } from 'react-native';

import { requireRecord } from '@/common/invariant';
import type { ScreenNavigator } from '@/kit/navigation';
import type { ChapterPlan } from '@/model/records/syllabus';
import { makeChapterRow, makeSyllabus } from '@/model/syllabi/fixtures';
import { yearTagIds } from '@/model/tags/schoolYears';
import { ReceiptChapters } from './savedPlan/ReceiptChapters';
import { getReceiptSections } from './savedPlan/receiptSections';
import { PlanningMetricsReport } from './summary/PlanningMetricsReport';

const year = (name: string) => requireRecord(yearTagIds[name], name);
const plansOf = (...ids: string[]): ChapterPlan[] => ids.map((chapterId) => ({ chapterId, duration: 4 }));

function isInsideText({ parent }: typeof screen.root): boolean {
  return parent !== null && (parent.type === Text || isInsideText(parent));
}

/** All texts on the screen, each with the texts inside it. */
function read(element: ReactElement) {
  render(element);
  const textOf = (node: unknown): string =>
    Array.isArray(node)
      ? node.map(textOf).join('')
      : typeof node === 'object' && node !== null && 'props' in node
        ? textOf((node as ReactElement<{ children?: unknown }>).props.children)
        : typeof node === 'string' || typeof node === 'number'
          ? String(node)
          : '';
  return screen
    .UNSAFE_getAllByType(Text)
    .filter((one) => !isInsideText(one))
    .map(({ props }) => textOf(props.children));
}

const summarize = (props: Partial<Parameters<typeof PlanningMetricsReport>[0]>) =>
  read(
    <PlanningMetricsReport
      header={{ title: '', subtitle: '' }}
      navigator={{} as ScreenNavigator}
      periodsWithChapterData={[]}
      schoolYearIdByChapterId={{}}
      syllabusCurrentDuration={0}
      syllabusPeriodName="Bimestre"
      syllabusSchoolYearId={year('6° ano')}
      syllabusTeachers={[]}
      {...props}
    />,
  );
const period = (chapterPlans: ChapterPlan[]) => ({
  chapterPlans,
  chapterData: chapterPlans.map(({ duration }) => makeChapterRow({ duration })),
  duration: 0,
  name: String(chapterPlans.length),
});
const tooMany = 'Foram planejadas mais aulas do que o previsto';

test.each([
  [{ syllabusCurrentDuration: 12, syllabusExpectedDuration: 40 }, ['12 aulas planejadas de 40 previstas'], [tooMany]],
  [{ syllabusCurrentDuration: 41, syllabusExpectedDuration: 40 }, [tooMany], []],
  [{}, ['0 aula planejada de 0 prevista', '0 capítulo planejado'], [tooMany]],
  [{ syllabusCurrentDuration: 1 }, ['1 aula planejada de 0 prevista', tooMany], []],
  [
    { periodsWithChapterData: [period(plansOf('a', 'b', 'c')), period([])] },
    ['3 capítulos planejados', '1° BIM', '03 capítulos - 12 aulas', '2° BIM', '00 capítulo - 00 aula'],
    [],
  ],
])('the summary of %j', (props, shown, hidden) => {
  const texts = summarize(props);
  expect(texts).toEqual(expect.arrayContaining(shown));
  for (const text of hidden) expect(texts).not.toContain(text);
});

test.each([
  ['6° ano', ['5° ano', '5° ano', '4° ano'], '3 capítulos são de anos abaixo do 6° ano'],
  ['1° ano', ['2° ano', '1° ano'], '1 capítulo é de um ano acima do 1° ano'],
  ['2ª série', ['1ª série', '9° ano'], '2 capítulos são de séries abaixo da 2ª série'],
  ['2ª série', ['3ª série'], '1 capítulo é de uma série acima da 2ª série'],
  ['Turmas Mistas - EM', ['1ª série'], null],
])('a plan of "%s" with chapters for %j', (name, others, line) => {
  const ids = others.map((_, index) => `c${index}`);
  const texts = summarize({
    periodsWithChapterData: [period(plansOf(...ids))],
    schoolYearIdByChapterId: Object.fromEntries(others.map((other, index) => [`c${index}`, year(other)])),
    syllabusSchoolYearId: year(name),
  });
  expect(texts.find((text) => / (abaixo|acima) d[oa] /.test(text)) ?? null).toBe(line);
});

test('the document numbers chapters over all periods, and names those that left the book', () => {
  const syllabus = makeSyllabus({
    periods: [
      { chapterPlans: [{ chapterId: 'a', duration: 1 }, { chapterId: 'gone' }] },
      { chapterPlans: [] },
      { chapterPlans: [{ chapterId: 'b', duration: 0 }] },
    ],
  });
  const descriptions = { a: { title: 'Água', thematicUnit: { id: 'u', name: 'Matéria' } }, b: { title: 'Luz' } };
  const texts = read(<ReceiptChapters sections={getReceiptSections(syllabus, descriptions)} />);
  expect(texts.filter((text) => /[a-z]/i.test(text))).toEqual([
    '1º Trimestre',
    'Cap. 01 - Matéria',
    'Água (1 aula)',
    'Cap. 02 - ',
    'Título indisponível (? aulas)',
    '2º Trimestre',
    '3º Trimestre',
    'Cap. 03 - ',
    'Luz (0 aula)',
  ]);
});
