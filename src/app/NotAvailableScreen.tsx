import { NotAvailableYet } from '@/kit/feedback/NotAvailableYet';
import type { ScreenNavigator } from '@/kit/navigation';
import { leave } from './leave';

/** Stands for a screen that is still being built. */
export const NotAvailableScreen = ({ navigator }: { navigator: ScreenNavigator }) => (
  <NotAvailableYet onClose={() => leave(navigator)} />
);
