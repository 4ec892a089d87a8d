import { type ReactNode, useEffect, useState } from 'react';
import { View } from 'react-native';
import { styleSheet } from '@/common/styles/styleSheet';
import { broadcaster, type Subscribe } from '../contexts/broadcaster';
import { CollapsibleHeader } from './CollapsibleHeader';

type CollapsibleHeaderContainerProps = {
  title: string;
  subtitle?: string;
  initiallyCollapsed?: boolean;
  collapseDisabled?: boolean;
  /** A broadcast opens all sections of a group. */
  groupName?: string;
  testID?: string;
  children?: ReactNode;
};

function Container({
  title,
  subtitle,
  initiallyCollapsed = false,
  collapseDisabled = false,
  groupName,
  testID,
  children,
  subscribe,
}: CollapsibleHeaderContainerProps & { subscribe: Subscribe }) {
  const [isCollapsed, setCollapsed] = useState(initiallyCollapsed);
  useEffect(
    () =>
      subscribe('collapsibleHeader.expandAllOnTargetGroup', ({ targetGroupName }) => {
        if (targetGroupName === groupName) setCollapsed(false);
      }),
    [subscribe, groupName],
  );
  return (
    <View style={styles.section} testID={testID}>
      <CollapsibleHeader
        title={title}
        subtitle={subtitle}
        isCollapsed={isCollapsed}
        isDisabled={collapseDisabled}
        onCollapseToggle={() => setCollapsed(!isCollapsed)}
      />
      {!isCollapsed && children}
    </View>
  );
}
Container.displayName = 'CollapsibleHeaderContainer';

/** A section that folds under its title. */
export const CollapsibleHeaderContainer = broadcaster<CollapsibleHeaderContainerProps>(Container);

const styles = styleSheet.create({ section: { paddingBottom: 32, paddingTop: 8 } });
