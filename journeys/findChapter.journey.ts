import assert from 'node:assert/strict';
import { before, test } from 'node:test';
import { device, opened } from './place';
import { closeAll, openTab, push, shows, signIn, told } from './steps';

// Gael is a student of the 8th year, and was one of the 7th last year.
before(async () => {
  await opened;
  await signIn(device.page, 'gael');
});

const searchField = () => device.page.getByTestId('search-text-input').last();

test('a chapter is found by a word of its title or its pages, also without a line, and opens', async () => {
  const { page } = device;
  await openTab(page, 'student-groups');
  await page.getByRole('search').tap();
  await page.getByText('Buscar capítulo').waitFor();
  await searchField().pressSequentially('LÚZ');
  await page.getByText('De onde vem a luz da tomada').last().waitFor();

  await page.evaluate(() => window.device.network('none'));
  await page.getByTestId('clear-search').tap();
  await searchField().pressSequentially('zzz');
  await page.getByText('Nenhum capítulo com esse nome').waitFor();
  await searchField().fill('ouro');
  await page.getByText('O ouro das Minas').last().tap();
  await shows(page, 'ChapterOverview');
  assert.match((await closeAll(page)).join(), /SearchChapter.*ChapterOverview/);
  await page.evaluate(() => window.device.network('wifi'));
});

const home = '';
const code = 'ChapterOverviewFromCode';
const unknown = 'Verifique se o código';

/** What a link or a QR code holds, the screens that it opens over the home, and what they show. Null if none opens. */
const codes: [text: string, screens: string, shown: string | null][] = [
  ['/c801', code, 'De onde vem a luz da tomada'],
  ['/abrir?carta=segredo&para=/C801', code, 'De onde vem a luz da tomada'],
  ['/chapter-codes/C80102', code, 'De onde vem a luz da tomada'],
  ['/C603', code, 'A Terra por dentro'],
  ['/C610', code, 'Ímãs e bússolas'],
  ['/C699', code, 'Aconteceu um erro inesperado'],
  ['/z999', code, unknown],
  ['/cardapio/menu', code, unknown],
  ['/exercise/e-1', 'ExercisePreview', 'Questão e-1'],
  ['/uma/pagina-qualquer', home, null],
];
const address = (path: string) => `https://escola.example${path}`;
const redirect = 'tavrin://google-auth?error=no&next=https://x.example/auth';

/** The screens over the home, once they show what they should. */
async function see(shown: string) {
  await device.page.getByText(shown).last().waitFor();
  const [bottom, ...screens] = await closeAll(device.page);
  assert.match(bottom ?? '', /^Home/);
  return screens.map((screen) => screen.split(' ')[0]).join(' ');
}

test('printed codes that are typed as links open their chapters, or say that they have none', async () => {
  const { page } = device;
  for (const [path, screens, shown] of codes) {
    if (!shown) continue;
    await page.evaluate((link) => window.device.link(link), address(path));
    assert.equal(await see(shown), screens, path);
  }
});

test('scanned codes open the same, from above the search; what the app does not know leaves the reader open', async () => {
  const { page } = device;
  const notice = page.getByText('QR Code não reconhecido');
  for (const [text, screens, shown] of [
    ...codes.map(([path, ...seen]) => [address(path), ...seen] as const),
    [redirect, home, null] as const,
  ]) {
    await push(page, { screen: 'SearchChapter' });
    await page.getByLabel('Abrir capítulo por meio de QR Code').last().tap();
    await page.getByText('Ler QR Code do Orvana').waitFor();
    await page.evaluate((scanned) => window.device.scan(scanned), text);
    if (shown) {
      assert.equal(await see(shown), screens, text);
      continue;
    }
    await notice.waitFor();
    assert.match((await closeAll(page)).join(), /^Home.*SearchChapter.*QRCodeScanner/);
    await notice.waitFor({ state: 'detached' });
  }
  const scans = (await told(page, 'productAnalytics', 'track')).filter(([name]) => /Scanned/.test(String(name)));
  assert.equal(scans.length, codes.filter(([, , shown]) => shown).length);
  assert.doesNotMatch(JSON.stringify(scans), /[?]/);
});

test('of two codes beside each other the first one opens', async () => {
  const { page } = device;
  await push(page, { screen: 'QRCodeScanner' });
  await page.getByText('Ler QR Code do Orvana').waitFor();
  await page.evaluate((scanned) => {
    for (const text of scanned) window.device.scan(text);
  }, ['/C801', '/z999'].map(address));
  assert.equal(await see('De onde vem a luz da tomada'), code);
});
