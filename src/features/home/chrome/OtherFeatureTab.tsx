import { type ComponentType, memo, useContext } from 'react';
import { type TabProps, TabsContext } from '@/ui/contexts/TabsContext';
import { NotAvailableYet } from '@/ui/feedback/NotAvailableYet';

/** The body of a tab that another feature draws. */
export const OtherFeatureTab = memo(function OtherFeatureTab({ name, ...props }: TabProps & { name: string }) {
  const bodies: Partial<Record<string, ComponentType<TabProps>>> = useContext(TabsContext);
  const Body = bodies[name];
  return Body ? <Body {...props} /> : <NotAvailableYet />;
});
