/*
 * Checks that a skill which arrives without a code is listed by its bare text, on two ways through
 * a chapter: from its cover and from the pages of an older one.
 */
import '@/actions/testing/pretendAll';
import { Image } from 'react-native';
import { find } from '@/actions/testing/openAs';
import { openLine } from '@/actions/testing/openLine';
import { openDevice } from '@/app/testing/openDevice';

test.each([
  ['the cover', 'O caminho da água', [/^Habilidades BNCC/]],
  ['the pages of an older one', 'Água debaixo da terra', ['O chão bebe a chuva', 'Ver habilidades']],
])('a skill that the school has given no code is listed by its text alone: %s', async (_, title, presses) => {
  jest.spyOn(Image, 'getSize').mockReturnValue(undefined as never);
  const line = openLine();
  const { id: initialSyllabusId } = find(line.school.state.syllabi, { display_name: 'Ciências 6º ano' });
  const skill = { id: 'a', text: 'Explicar o ciclo da água.' };
  line.fault({ kind: 'refusal', status: 200, body: [skill] }, '/bncc-skills');
  const caio = await openDevice(line, 'caio', { screen: 'StudentGroupOverview', props: { initialSyllabusId } });
  for (const text of ['Conteúdo', title, ...presses]) await caio.press(text);
  // The dollar sign ties the skill's text to the end of the screen, so nothing may follow it. The
  // next line catches a missing code printed as a word.
  expect(caio.look()).toMatch(/Explicar o ciclo da água\.$/);
  expect(caio.look()).not.toContain('undefined');
});
