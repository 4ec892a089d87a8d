import { AppRegistry } from 'react-native';
import { loadFonts } from '@/common/styles/loadFonts';
import { KitPage } from './KitPage';

/** Shows the kit in place of the app. */
export async function openKit(rootTag: Element) {
  await loadFonts();
  AppRegistry.registerComponent('Kit', () => KitPage);
  AppRegistry.runApplication('Kit', { rootTag });
}
