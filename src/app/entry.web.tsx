import { prepareStorage } from '@/platform/browserStorage';
import { completeDatabaseAnswers } from './completeDatabaseAnswers.web';

const page = () => document.getElementById('root') ?? document.body;

async function openApp() {
  const [{ AppRegistry }, { eventBus }, { screensConfig }, { showStore }] = await Promise.all([
    import('react-native'),
    import('@/common/eventBus'),
    import('./screensConfig'),
    import('./showStore.web'),
    import('./entry.tsx'),
  ]);
  eventBus.subscribe('app.load', ({ navigator }) => {
    // Beside `device`: opens any screen from the page's console, and for journeys.
    Object.assign(window, { app: { navigator } });
  });
  // A phone holds every screen. A page fetches them one by one, and could not do so offline.
  eventBus.once('app.load', async () => {
    for (const { load } of Object.values(screensConfig)) await load();
  });
  AppRegistry.runApplication('Tavrin', { rootTag: page(), initialProps: { onStart: showStore } });
}

completeDatabaseAnswers();
if (__DEV__ && new URLSearchParams(location.search).has('kit')) {
  import('./development/openKit').then(({ openKit }) => openKit(page()));
} else {
  // The page's storage opens over time, and the app reads it at once: so the app is loaded after it.
  prepareStorage().then(
    (state) => {
      if (state === 'ready') return openApp();
      page().textContent = 'O aplicativo já está aberto em outra aba deste navegador.';
    },
    (error: Error) => {
      page().textContent = `Este navegador não consegue abrir o aplicativo: ${error.message}`;
    },
  );
}
