import { eventBus } from '@/common/eventBus';
import { logError } from '@/common/reports/log';
import { iconFonts } from '@/common/styles/glyphs';
import { measureWithoutDetours } from '@/platform/layout.web';
import { drawLettersAsAsked } from '@/platform/letters.web';
import { runInPage } from '@/platform/runInPage.web';
import { holdDevice, prepareStorage } from '@/platform/storage/browserStorage';
import { keepTouchesWhereTheyBegan } from '@/platform/touches.web';
import { bodiesConfig } from './bodiesConfig';
import { componentName, registerApp } from './registerApp';
import { loadScreen } from './Screen';
import { screensConfig } from './screensConfig';
import { showStore } from './showStore.web';
import type { StartedApp } from './start/startApp';

const page = () => document.getElementById('root') ?? document.body;

function tell(text: string) {
  document.body.textContent = text;
}
const tellError = ({ message }: Error) => tell(`Este navegador não consegue abrir o aplicativo: ${message}`);

/** Loads every screen in advance: the browser would fetch its file only as it opens, which fails offline. */
async function fetchTheRest() {
  for (const { load } of Object.values(screensConfig)) await load();
  for (const load of Object.values(bodiesConfig)) await load();
  await import('@/data/graphql/useQuery');
  for (const icons of Object.values(iconFonts)) await icons.loadFont();
  for (const font of document.fonts) await font.load();
}

function onStart(app: StartedApp) {
  showStore(app);
  // Loads the home while somebody signs in. If its file doesn't come, it is asked for again when the home opens.
  loadScreen('Home').catch(logError);
}

async function openApp() {
  const held = holdDevice();
  registerApp();
  if (!(await held)) return tell('O aplicativo já está aberto em outra aba deste navegador.');
  prepareStorage().catch(tellError);
  eventBus.subscribe('app.load', ({ navigator }) => {
    // With `window.app` the browser's console and the tests in `journeys` can open any screen.
    Object.assign(window, { app: { navigator } });
  });
  eventBus.once('app.load', fetchTheRest);
  runInPage(componentName, page(), { onStart });
}

keepTouchesWhereTheyBegan();
measureWithoutDetours();
drawLettersAsAsked();
if (__DEV__ && new URLSearchParams(location.search).has('kit')) {
  import('./development/openKit').then(({ openKit }) => openKit(page()));
} else {
  openApp().catch(tellError);
}
