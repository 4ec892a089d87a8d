import { type ReactNode, useContext, useState } from 'react';
import { Text, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { isChromebook } from '@/common/styles/screenUtils';
import { styleSheet } from '@/common/styles/styleSheet';
import { OrientationContext } from '@/kit/contexts/OrientationContext';
import { IsOnScreenContext } from '@/kit/gates/useReturn';
import type { ScreenNavigator } from '@/kit/navigation';
import type { HomeBodyName } from '@/ui/BodiesContext';
import { OtherFeatureBody } from '@/ui/OtherFeatureBody';
import { useToday } from '../useToday';
import { FooterTabBar } from './FooterTabBar';
import { HeaderTabBar } from './HeaderTabBar';
import type { HomeRouteTab } from './HomeRouteTab';

interface HomeChromeProps<Key extends string> {
  navigator: ScreenNavigator;
  routeTabs: readonly HomeRouteTab<Key>[];
  selectedKey: Key | undefined;
  onTabSelected: (key: Key) => void;
  /** Gives undefined for a tab that another feature draws. */
  renderScene?: (key: Key) => ReactNode;
  showDemonstrationBar?: boolean;
  /** Tabs at the top, as on a computer. */
  showNewNavigationLayout?: boolean;
}

/** The frame of every home: tabs and the bodies behind them. */
export function HomeChrome<Key extends string>({
  navigator,
  routeTabs,
  selectedKey,
  onTabSelected,
  renderScene,
  showDemonstrationBar = false,
  showNewNavigationLayout = isChromebook(),
}: HomeChromeProps<Key>) {
  const { orientation } = useContext(OrientationContext);
  const today = useToday();
  const tabs = { tabs: routeTabs, selectedKey, onTabSelected };
  const renderBody = (key: Key) => {
    const scene = renderScene?.(key);
    if (scene !== undefined) return scene;
    const props = { navigator, isTabActive: key === selectedKey, showNewNavigationLayout };
    return <OtherFeatureBody name={key as string as HomeBodyName} {...props} />;
  };
  return (
    <View style={styles.filled}>
      {showNewNavigationLayout && <HeaderTabBar {...tabs} />}
      {/* Each turn of the device and each new day build the tab in view again, which then asks for what is stale. */}
      <Bodies key={`${orientation} ${today}`} routeTabs={routeTabs} selectedKey={selectedKey} renderBody={renderBody} />
      {showDemonstrationBar && selectedKey === routeTabs[0]?.key && (
        <View style={styles.demonstration} testID="demonstration-bar">
          <Text style={styles.demonstrationText}>Esta é uma conta de demonstração</Text>
        </View>
      )}
      {!showNewNavigationLayout && <FooterTabBar {...tabs} />}
    </View>
  );
}

/** A body is built on the first visit to its tab, and kept. */
function Bodies<Key extends string>({
  routeTabs,
  selectedKey,
  renderBody,
}: Pick<HomeChromeProps<Key>, 'routeTabs' | 'selectedKey'> & { renderBody(key: Key): ReactNode }) {
  const [visited, setVisited] = useState<readonly (Key | undefined)[]>([selectedKey]);
  if (!visited.includes(selectedKey)) setVisited([...visited, selectedKey]);
  return (
    <View style={styles.filled}>
      {routeTabs
        .filter(({ key }) => visited.includes(key))
        .map(({ key }) => (
          <View key={key} aria-hidden={key !== selectedKey} style={key === selectedKey ? styles.filled : styles.hidden}>
            <IsOnScreenContext value={key === selectedKey}>{renderBody(key)}</IsOnScreenContext>
          </View>
        ))}
    </View>
  );
}

const styles = styleSheet.create({
  filled: { flex: 1 },
  hidden: { display: 'none' },
  demonstration: { alignItems: 'center', backgroundColor: colors.BLUE, justifyContent: 'center', minHeight: 30 },
  demonstrationText: { color: colors.NEUTRAL_LIGHTEST, fontFamily: 'Lato-Bold', fontSize: 14 },
});
