import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import MaterialIcons from '@expo/vector-icons/MaterialIcons';
import { useState } from 'react';
import { Text, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { BottomCategorizedOptionsModal } from '@/kit/modals/BottomCategorizedOptionsModal';
import { NativeTouchable } from '@/kit/touch/NativeTouchable';

interface WeekDropdownMenuProps {
  /** Newest first. */
  weekIntervals: readonly { label: string; value: number }[];
  weekIndex: number;
  onSelectWeek(value: number): void;
}

/** Names the week on screen, and lists all weeks to choose from. */
export function WeekDropdownMenu({ weekIntervals, weekIndex, onSelectWeek }: WeekDropdownMenuProps) {
  const [isOpen, setOpen] = useState(false);
  return (
    <>
      <NativeTouchable accessibilityHint="Escolher o período" onPress={() => setOpen(true)}>
        <View style={styles.opener}>
          <MaterialCommunityIcons color={colors.NEUTRAL_LIGHTEST} name="calendar-blank" size={18} />
          <Text maxFontSizeMultiplier={1.3} style={styles.label}>
            {weekIntervals[weekIndex]?.label}
          </Text>
          <MaterialIcons color={colors.NEUTRAL_LIGHTEST} name="arrow-drop-down" size={24} />
        </View>
      </NativeTouchable>
      <BottomCategorizedOptionsModal
        categoriesWithOptions={[{ id: 'weeks', options: weekIntervals }]}
        onHide={() => setOpen(false)}
        onPressOption={(value) => {
          onSelectWeek(value);
          setOpen(false);
        }}
        selectedOption={weekIndex}
        title="Escolha o período:"
        visible={isOpen}
      />
    </>
  );
}

const styles = styleSheet.create({
  opener: { alignItems: 'center', flexDirection: 'row', gap: 4, minHeight: 40, paddingHorizontal: 8 },
  label: { color: colors.NEUTRAL_LIGHTEST, fontFamily: 'Lato-Regular', fontSize: 14 },
});
