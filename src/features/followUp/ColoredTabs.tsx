/*
 * Dresses TabSelector for a coloured background: the caller gives the colour, while the texts and
 * the marker are light.
 */
import type { ComponentProps } from 'react';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { TabSelector } from '@/kit/lists/TabSelector';

/**
 * The caller can pass these three props of TabSelector and no others. The look is set after the
 * spread, so it stays the same for each user of these tabs.
 */
type ColoredTabsProps = Pick<ComponentProps<typeof TabSelector>, 'tabs' | 'selectedIndex' | 'onChangeSelectedIndex'> & {
  color: string;
};

/** Tabs in the colour of the header above them. */
export const ColoredTabs = ({ color, ...tabs }: ColoredTabsProps) => (
  <TabSelector
    {...tabs}
    containerStyle={{ backgroundColor: color }}
    markerColor={colors.NEUTRAL_LIGHTEST}
    selectedTabTextStyle={styles.selected}
    tabTextStyle={styles.tab}
    withDropShadow={false}
  />
);

const styles = styleSheet.create({
  tab: { color: colors.HALF_FADED_WHITE },
  selected: { color: colors.NEUTRAL_LIGHTEST },
});
