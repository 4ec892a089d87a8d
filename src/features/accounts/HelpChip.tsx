import MaterialIcons from '@expo/vector-icons/MaterialIcons';
import { colors } from '@/common/styles/colors';
import { ChipButton } from '@/kit/buttons/ChipButton';

/** "Ajuda", white on a picture. */
export const HelpChip = ({ onPress }: { onPress(): void }) => (
  <ChipButton
    accessibilityLabel="Ajuda"
    allowFontScaling={false}
    color={colors.NEUTRAL_LIGHTEST}
    icon={<MaterialIcons name="help" />}
    label="Ajuda"
    maskColor={colors.BRAND_BLACK}
    onPress={onPress}
    paddingHorizontal={8}
    width={90}
  />
);
