import '@/actions/testing/pretendAll';
import { openLine } from '@/actions/testing/openLine';
import { openDevice } from '@/app/testing/openDevice';
import { requireRecord } from '@/common/invariant';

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
