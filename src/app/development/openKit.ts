import { AppRegistry } from 'react-native';
import { loadFonts } from '@/common/styles/loadFonts';
import { runInPage } from '@/platform/runInPage.web';
import { KitPage } from './KitPage';
import { wholeScreens } from './wholeScreens';

/** Instead of the app, shows its buttons, lists and other pieces to try: all, or the one that the address names. */
export async function openKit(frame: Element) {
  const asked = new URLSearchParams(location.search).get('kit') ?? '';
  const [Page] = await Promise.all([wholeScreens[asked]?.() ?? KitPage, loadFonts()]);
  AppRegistry.registerComponent('Kit', () => Page);
  runInPage('Kit', frame);
}
