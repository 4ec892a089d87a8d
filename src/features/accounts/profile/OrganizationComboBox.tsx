import MaterialIcons from '@expo/vector-icons/MaterialIcons';
import { Text, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { OptionsModalOpener } from '@/kit/modals/OptionsModalOpener';
import { NativeTouchable } from '@/kit/touch/NativeTouchable';

interface Option {
  /** Membership id. */
  value: string;
  label: string;
}

interface OrganizationComboBoxProps {
  value: string;
  options: readonly Option[];
  onOptionPress(option: Option): void;
}

/** Lets people who belong to several organisations change between them. */
export function OrganizationComboBox({ value, options, onOptionPress }: OrganizationComboBoxProps) {
  const label = options.find((option) => option.value === value)?.label ?? '';
  return (
    <OptionsModalOpener onOptionPress={onOptionPress} options={options} upperCaseText value={value}>
      {(open) => (
        <NativeTouchable
          accessibilityLabel={`Você está na organização ${label}. Clique para trocar para outra.`}
          onPress={open}
        >
          <View style={styles.pill}>
            <Text numberOfLines={1} style={styles.label}>
              {label}
            </Text>
            <MaterialIcons color={colors.NEUTRAL_LIGHTEST} name="arrow-drop-down" size={24} />
          </View>
        </NativeTouchable>
      )}
    </OptionsModalOpener>
  );
}

const styles = styleSheet.create({
  pill: {
    alignItems: 'center',
    backgroundColor: colors.PROFILE_RED,
    borderRadius: 20,
    flexDirection: 'row',
    minHeight: 40,
    maxWidth: '100%',
    paddingLeft: 16,
    paddingRight: 8,
  },
  label: { color: colors.NEUTRAL_LIGHTEST, flexShrink: 1, fontFamily: 'Lato-Bold', fontSize: 14 },
});
