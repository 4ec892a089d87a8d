import type { ComponentProps } from 'react';
import { AppHomeContainer } from '@/features/home/AppHomeContainer';
import { TabsContext } from '@/ui/contexts/TabsContext';
import { tabsConfig } from './tabsConfig';

/** The home with the tabs of other features, which it may not import. */
export const HomeScreen = (props: ComponentProps<typeof AppHomeContainer>) => (
  <TabsContext value={tabsConfig}>
    <AppHomeContainer {...props} />
  </TabsContext>
);
