/*
 * Keeps whether a section is open and draws its header above its children. The state changes in
 * two ways: a press on the header turns it over, and the event for the section's group opens it.
 * Folded children are unmounted, so they lose their own state and start afresh when the section
 * opens.
 */
import { type ReactNode, useEffect, useState } from 'react';
import { View } from 'react-native';
import { eventBus } from '@/common/eventBus';
import { styleSheet } from '@/common/styles/styleSheet';
import { CollapsibleHeader } from './CollapsibleHeader';

type CollapsibleHeaderContainerProps = {
  title: string;
  subtitle?: string;
  /**
   * Read once, on mounting: a later change of this prop does nothing.
   */
  initiallyCollapsed?: boolean;
  /**
   * Stops presses only. The section can still start folded, and the group event still opens it.
   */
  collapseDisabled?: boolean;
  /** The event `collapsibleHeader.expandAllOnTargetGroup` opens all sections with this name. */
  groupName?: string;
  testID?: string;
  children?: ReactNode;
};

/** A section that folds under its title. */
export function CollapsibleHeaderContainer({
  title,
  subtitle,
  initiallyCollapsed = false,
  collapseDisabled = false,
  groupName,
  testID,
  children,
}: CollapsibleHeaderContainerProps) {
  const [isCollapsed, setCollapsed] = useState(initiallyCollapsed);
  // The effect returns what `subscribe` gives back, which React calls as the cleanup on unmounting
  // and before it subscribes for another `groupName`.
  useEffect(
    () =>
      eventBus.subscribe('collapsibleHeader.expandAllOnTargetGroup', ({ targetGroupName }) => {
        if (targetGroupName === groupName) setCollapsed(false);
      }),
    [groupName],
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

const styles = styleSheet.create({ section: { paddingBottom: 32, paddingTop: 8 } });
