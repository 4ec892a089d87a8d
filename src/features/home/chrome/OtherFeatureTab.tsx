import { memo, useContext } from 'react';
import { type TabBodies, type TabProps, TabsContext } from '@/ui/contexts/TabsContext';
import { NotAvailableYet } from '@/ui/feedback/NotAvailableYet';

/** The body of a tab that another feature draws. */
export const OtherFeatureTab = memo(function OtherFeatureTab({ name, ...props }: TabProps & { name: keyof TabBodies }) {
  const Body = useContext(TabsContext)[name];
  return Body ? <Body {...props} /> : <NotAvailableYet />;
});
