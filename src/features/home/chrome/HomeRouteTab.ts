import { type ComponentType, useState } from 'react';
import type { GlyphName } from '@/common/styles/glyphs';
import type { ScreenNavigator } from '@/kit/navigation';

/** The props of every home. */
export interface HomeProps {
  navigator: ScreenNavigator;
  /** The key of the tab that the home opens with. If the home has no such tab, it opens with the first. */
  initialTab?: string;
}

export interface HomeRouteTab<Key extends string = string> {
  key: Key;
  title: string;
  iconName?: GlyphName<'MaterialCommunityIcons'>;
  /** In place of an icon of the font. */
  customIconComponent?: ComponentType<{ size: number }>;
  /** Shown on the icon when above 0. */
  badgeCount?: number;
}

/** The key is kept, not the place: tabs come and go. When the selected one has gone, the first is shown. */
export function useSelectedTab<Key extends string>(tabs: readonly HomeRouteTab<Key>[], initialTab?: string) {
  const [wanted, select] = useState(initialTab);
  const selectedKey = (tabs.find(({ key }) => key === wanted) ?? tabs[0])?.key;
  return [selectedKey, select] as const;
}
