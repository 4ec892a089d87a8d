import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { ChipButton } from '@/kit/buttons/ChipButton';
import { NativeTouchable } from '@/kit/touch/NativeTouchable';
import { isFeedbackCustomGrade } from '@/model/activities/grades';

export const plainChip = { color: colors.NEUTRAL_LIGHTEST, maskColor: colors.NEUTRAL_XDARK };
export const filledChip = { color: colors.BLUE_TWO, maskColor: colors.NEUTRAL_LIGHTEST };
export const chipIcon = { fontSize: 15 };

interface GradeButtonProps {
  value: string;
  isSelected: boolean;
  disabled?: boolean;
  onPress: (value: string) => void;
  /** Called by the cross on a grade that the teacher has typed. */
  removeCustomGrade: () => void;
}

export function GradeButton({ value, isSelected, disabled, onPress, removeCustomGrade }: GradeButtonProps) {
  const isCustom = isFeedbackCustomGrade(value);
  return (
    <View>
      <ChipButton
        {...(isSelected ? filledChip : plainChip)}
        disabled={disabled}
        icon={isCustom ? <MaterialCommunityIcons name="close" style={chipIcon} /> : undefined}
        iconSide="right"
        isSelected={isSelected}
        label={value}
        onPress={() => onPress(value)}
      />
      {isCustom && (
        // This button lies over the chip, not inside it: screen readers find no button within a button.
        <View style={styles.end}>
          <NativeTouchable
            accessibilityLabel={`Remover ${value}`}
            accessibilityRole="button"
            disabled={disabled}
            onPress={removeCustomGrade}
            testID="removeCustomGrade"
          >
            <View style={styles.mark} />
          </NativeTouchable>
        </View>
      )}
    </View>
  );
}

const styles = styleSheet.create({
  end: { bottom: 0, position: 'absolute', right: 0, top: 0 },
  mark: { height: '100%', width: 44 },
});
