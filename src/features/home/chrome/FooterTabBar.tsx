import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { useContext } from 'react';
import { Text, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { dropShadow } from '@/common/styles/dropShadow';
import { layoutConstants } from '@/common/styles/layoutConstants';
import { styleSheet } from '@/common/styles/styleSheet';
import { SegmentContext, useSegmentFont } from '@/kit/contexts/SegmentContext';
import { Badge } from '@/kit/feedback/Badge';
import { NativeTouchable } from '@/kit/touch/NativeTouchable';
import type { HomeRouteTab } from './HomeRouteTab';

export interface TabBarProps<Key extends string> {
  tabs: readonly HomeRouteTab<Key>[];
  selectedKey: Key | undefined;
  onTabSelected: (key: Key) => void;
}

export function FooterTabBar<Key extends string>({ tabs, selectedKey, onTabSelected }: TabBarProps<Key>) {
  const isInitial = useContext(SegmentContext) === 'initial';
  const fontFamily = useSegmentFont('Bold');
  return (
    <View style={[styles.container, isInitial && styles.rounded]}>
      <View accessibilityRole="tablist" style={[styles.bar, isInitial && styles.rounded]}>
        {tabs.map(({ key, title, iconName, customIconComponent: CustomIcon, badgeCount = 0 }) => {
          const isSelected = key === selectedKey;
          const color = isSelected ? colors.BUTTON_BLUE_MEDIUM : colors.NEUTRAL_DARK;
          return (
            <View key={key} style={styles.slot}>
              <NativeTouchable
                accessibilityRole="tab"
                aria-selected={isSelected}
                onPress={() => !isSelected && onTabSelected(key)}
                testID={`home-tab-${key}`}
              >
                <View style={styles.tab}>
                  <View>
                    {iconName ? (
                      <MaterialCommunityIcons name={iconName} size={24} color={color} />
                    ) : (
                      CustomIcon && <CustomIcon size={24} />
                    )}
                    {badgeCount > 0 && <Badge value={badgeCount} size={18} top={0} right={1} style={styles.badge} />}
                  </View>
                  <Text maxFontSizeMultiplier={1.3} numberOfLines={2} style={[styles.label, { color, fontFamily }]}>
                    {title}
                  </Text>
                </View>
              </NativeTouchable>
            </View>
          );
        })}
      </View>
    </View>
  );
}

const HEIGHT = 64;

const styles = styleSheet.create({
  container: {
    alignItems: 'center',
    backgroundColor: colors.NEUTRAL_LIGHTEST,
    borderTopColor: colors.NEUTRAL_XLIGHT,
    borderTopWidth: 1,
    ...dropShadow({ elevation: 10, height: -1, radius: 2 }),
  },
  bar: {
    flexDirection: 'row',
    maxWidth: layoutConstants.NARROW_CONTENT_WIDTH,
    width: '100%',
  },
  rounded: { borderTopLeftRadius: 20, borderTopRightRadius: 20 },
  /** Gives each tab an equal share of the width. On iOS the touchable alone would not take it. */
  slot: { flex: 1 },
  tab: { alignItems: 'center', flexGrow: 1, gap: 4, justifyContent: 'center', minHeight: HEIGHT, paddingVertical: 4 },
  badge: { marginRight: 1, marginTop: 4 },
  label: { fontSize: 12, letterSpacing: 0.2, textAlign: 'center' },
});
