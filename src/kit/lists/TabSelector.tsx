import type { ComponentType } from 'react';
import { Animated, ScrollView, type StyleProp, type TextStyle, View, type ViewStyle } from 'react-native';
import { colors } from '@/common/styles/colors';
import { dropShadow } from '@/common/styles/dropShadow';
import { styleSheet } from '@/common/styles/styleSheet';
import type { IconElement } from '../buttons/BaseButton';
import { NativeTouchable } from '../touch/NativeTouchable';
import { DefaultTab, type TabRendererProps } from './DefaultTab';
import { useTabMarker } from './useTabMarker';

export type TabSelectorTab = {
  title: string;
  /** For tabs that may share a title. */
  key?: string;
  /** Stands in brackets after the title if it is above 0. */
  count?: number;
  badgeCount?: number;
  icon?: IconElement;
  renderer?: ComponentType<TabRendererProps>;
  containerStyle?: StyleProp<ViewStyle>;
  extraData?: unknown;
};

type TabSelectorProps = {
  tabs: readonly TabSelectorTab[];
  /** The parent component keeps it: a press only calls `onChangeSelectedIndex`. */
  selectedIndex: number;
  onChangeSelectedIndex: (index: number) => void;
  markerColor?: string;
  withDropShadow?: boolean;
  containerStyle?: StyleProp<ViewStyle>;
  tabSelectorContainerStyle?: StyleProp<ViewStyle>;
  tabContainerStyle?: StyleProp<ViewStyle>;
  selectedTabContainerStyle?: StyleProp<ViewStyle>;
  tabTextStyle?: StyleProp<TextStyle>;
  selectedTabTextStyle?: StyleProp<TextStyle>;
};

const getKey = ({ key, title }: TabSelectorTab) => key ?? title;

/** A row of tabs. A marker below them slides to the selected tab. */
export function TabSelector({
  tabs,
  selectedIndex,
  onChangeSelectedIndex,
  markerColor,
  withDropShadow = true,
  containerStyle,
  tabSelectorContainerStyle,
  tabContainerStyle,
  selectedTabContainerStyle,
  tabTextStyle,
  selectedTabTextStyle,
}: TabSelectorProps) {
  const selectedTab = tabs[selectedIndex];
  const { scroller, marker, holdTab, tabChanged, barChanged } = useTabMarker(selectedTab && getKey(selectedTab));
  return (
    <View accessibilityRole="tablist" style={[styles.bar, withDropShadow && styles.shadow, containerStyle]}>
      <ScrollView
        ref={scroller}
        horizontal
        showsHorizontalScrollIndicator={false}
        contentContainerStyle={[styles.content, containerStyle]}
        onLayout={({ nativeEvent }) => barChanged(nativeEvent.layout.width)}
      >
        {tabs.map((tab, index) => {
          const isSelected = index === selectedIndex;
          const Tab = tab.renderer ?? DefaultTab;
          const label = tab.count && tab.count > 0 ? `${tab.title} (${tab.count})` : tab.title;
          return (
            <View
              key={getKey(tab)}
              style={[styles.tab, tab.containerStyle]}
              ref={(view) => holdTab(getKey(tab), view)}
              collapsable={false}
              onLayout={() => tabChanged(getKey(tab))}
            >
              <NativeTouchable
                accessibilityRole="tab"
                accessibilityLabel={label}
                // The tab's number, for phones: browsers count the tabs themselves. Without the label above, Android
                // would say only the number.
                accessibilityValue={{ text: `${index + 1} de ${tabs.length}` }}
                aria-selected={isSelected}
                onPress={() => !isSelected && onChangeSelectedIndex(index)}
                testID={`tab-selector-${tab.title}`}
                useForeground
              >
                <View style={[styles.touchable, tabSelectorContainerStyle]} testID={`tab-touchable-${tab.title}`}>
                  <Tab
                    label={label}
                    icon={tab.icon}
                    badgeCount={tab.badgeCount}
                    extraData={tab.extraData}
                    containerStyle={[styles.label, tabContainerStyle, isSelected && selectedTabContainerStyle]}
                    tabTextStyle={[tabTextStyle, isSelected && styles.selectedText, isSelected && selectedTabTextStyle]}
                  />
                </View>
              </NativeTouchable>
            </View>
          );
        })}
        {/* Two views: the native driver can move the marker, but not change its width. */}
        <Animated.View style={[styles.marker, { transform: [{ translateX: marker.left }] }]}>
          <Animated.View style={[styles.line, { backgroundColor: markerColor, width: marker.width }]} />
        </Animated.View>
      </ScrollView>
    </View>
  );
}

const styles = styleSheet.create({
  bar: { backgroundColor: colors.NEUTRAL_LIGHTEST, flexGrow: 0, height: 50 },
  shadow: dropShadow({ elevation: 5, height: 3, opacity: 0.25, radius: 4 }),
  content: { alignItems: 'flex-start', flexGrow: 1 },
  tab: { alignItems: 'center', flexDirection: 'row' },
  touchable: { paddingHorizontal: 16, paddingVertical: 7 },
  /** No padding above and below: large letters need that height, or phones cut them off. */
  label: { paddingHorizontal: 16 },
  selectedText: { color: colors.BLUE_TWO },
  marker: { bottom: 0, left: 0, position: 'absolute' },
  line: { height: 2 },
});
