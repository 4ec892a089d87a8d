import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { ChipButton } from '@/kit/buttons/ChipButton';

const label = 'Consultar capítulo';

/** Opens the chapter that an exercise comes from. */
export const ChapterHelpButton = ({ onPress, withLabel = true }: { onPress: () => void; withLabel?: boolean }) => (
  <ChipButton
    accessibilityLabel={label}
    icon={<MaterialCommunityIcons name="book-open-variant" />}
    label={withLabel ? label : undefined}
    onPress={onPress}
    size={withLabel ? 'NORMAL' : 'NORMAL_WITH_LARGE_ICON'}
    type="BORDERED"
  />
);
