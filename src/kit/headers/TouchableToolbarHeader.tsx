/*
 * Draws a coloured bar across the full width, with a column of limited width inside it that holds
 * an optional left icon, one button and an empty view on the right. `HeaderChoice` returns a
 * fragment, so when it is passed as `children` its text and arrow become direct items of the
 * button's centred row. Neither component keeps state: a press goes straight to the caller's
 * handler.
 */
import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import type { ReactNode } from 'react';
import { Text, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { layoutConstants } from '@/common/styles/layoutConstants';
import { styleSheet } from '@/common/styles/styleSheet';
import { NativeTouchable } from '../touch/NativeTouchable';
import { ToolbarHeader } from './ToolbarHeader';

interface TouchableToolbarHeaderProps {
  /**
   * Painted on both the outer bar and the inner toolbar, so that no edge shows where the column
   * ends on a wide screen.
   */
  color?: string;
  onHeaderPressed?: () => void;
  /** Stands left of the button. */
  leftIcon?: ReactNode;
  children?: ReactNode;
}

/** A coloured bar with a wide button in the middle. */
export const TouchableToolbarHeader = ({
  color = colors.VANTEL_PURPLE,
  onHeaderPressed,
  leftIcon,
  children,
}: TouchableToolbarHeaderProps) => (
  <View style={[styles.bar, { backgroundColor: color }]}>
    <View style={styles.column}>
      <ToolbarHeader align="flex-start" bgColor={color} leftIcon={leftIcon} rightIcon={<View style={styles.balance} />}>
        <NativeTouchable accessibilityRole="button" onPress={onHeaderPressed} testID="touchable-toolbar-header">
          <View style={styles.content}>{children}</View>
        </NativeTouchable>
      </ToolbarHeader>
    </View>
  </View>
);

/** The current choice, in a header that opens a sheet with all choices. */
export const HeaderChoice = ({ text, hasMore = true }: { text?: string; hasMore?: boolean }) => (
  <>
    <Text numberOfLines={2} style={styles.text}>
      {text}
    </Text>
    {hasMore && <MaterialCommunityIcons name="menu-down" size={20} color={colors.NEUTRAL_LIGHTEST} />}
  </>
);

/**
 * `flexShrink` on the text makes a long choice wrap within the row instead of pushing the arrow
 * out.
 */
const styles = styleSheet.create({
  bar: { alignItems: 'center', borderTopColor: 'rgba(255, 255, 255, 0.2)', borderTopWidth: 1, width: '100%' },
  balance: { width: 43 },
  column: { maxWidth: layoutConstants.NEW_NAVIGATION_MAX_WIDTH, width: '100%' },
  content: { alignItems: 'center', flexDirection: 'row', justifyContent: 'center', minHeight: 30 },
  text: {
    color: colors.NEUTRAL_LIGHTEST,
    flexShrink: 1,
    fontFamily: 'Lato-Bold',
    fontSize: 16,
    textAlign: 'center',
  },
});
