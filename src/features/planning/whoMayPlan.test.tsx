import '@/actions/testing/pretendAll';
import { find } from '@/actions/testing/openAs';
import { openLine } from '@/actions/testing/openLine';
import { openDevice } from '@/app/testing/openDevice';
import { requireRecord } from '@/common/invariant';
import { device as pretendDevice } from '@/platform/pretend/pretend';

const changes = /^(ADICIONAR CAPÍTULOS|REMOVER)$/;
const demonstration = /^Esta é uma conta de demonstração/;

test.each([
  ['caio', 'Ciências 6º ano', 2026, true],
  ['caio', 'Ciências 7º ano', 2025, false],
  ['rosa', 'Ciências 6º ano', 2026, false],
  ['celia', 'Ciências 5º ano', 2026, true],
])('%s in "%s" of %d', async (username, title, year, mayChange) => {
  const line = openLine();
  const plan = requireRecord(
    line.school.state.syllabi.find((one) => one.display_name === title && one.year === year),
    `There is no "${title}" of ${year}`,
  );
  const device = await openDevice(line, username, { screen: 'PlanningOverview', props: { syllabusId: plan.id } });
  expect(device.sees(demonstration)).toBe(username === 'celia');
  if (username === 'celia') await device.press('ENTENDI');
  expect([device.sees(demonstration), device.sees(changes)]).toEqual([false, mayChange]);
  await device.press('VER');
  expect(device.sees('INFORMAÇÕES') || device.sees(/VER AVISOS/)).toBe(false);
});

test('on a Chromebook the figures of a plan stand beside it, and follow each change', async () => {
  pretendDevice.isChromebook = true;
  const line = openLine();
  const plan = find(line.school.state.syllabi, { display_name: 'Ciências 6º ano' });
  const [chapter] = plan.periods.flatMap(({ chapter_plans }) => chapter_plans);
  if (chapter) plan.periods = [{ chapter_plans: [{ ...chapter, duration: 3 }] }];
  const caio = await openDevice(line, 'caio', { screen: 'PlanningOverview', props: { syllabusId: plan.id } });
  expect([caio.sees(/^3 aulas planejadas/), caio.sees('INFORMAÇÕES')]).toEqual([true, false]);
  await caio.press('3 AULAS');
  await caio.press('9 aulas');
  expect(caio.sees(/^9 aulas planejadas/)).toBe(true);
  pretendDevice.isChromebook = false;
});
