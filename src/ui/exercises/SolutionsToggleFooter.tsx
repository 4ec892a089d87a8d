import { memo, useContext } from 'react';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { MiniFooter } from '@/kit/cards/MiniFooter';
import { OrientationContext } from '@/kit/contexts/OrientationContext';
import { SwitchSelector } from '@/kit/forms/SwitchSelector';
import { Platform } from '@/platform/Platform';

interface SolutionsToggleFooterProps {
  label?: string;
  /** Whether the solutions are shown. */
  value: boolean;
  onPress: (value: boolean) => void;
}

export const SolutionsToggleFooter = memo(function SolutionsToggleFooter({
  label = 'MOSTRAR RESOLUÇÃO',
  value,
  onPress,
}: SolutionsToggleFooterProps) {
  const { orientation } = useContext(OrientationContext);
  return (
    <MiniFooter>
      <SwitchSelector
        label={label}
        value={value}
        onValueChange={onPress}
        scale={Platform.OS === 'ios' ? 0.7 : 1}
        containerStyles={[styles.row, orientation === 'LANDSCAPE' && styles.clearOfCorner]}
        labelContainerStyles={styles.labelBox}
        labelStyles={styles.label}
      />
    </MiniFooter>
  );
});

const styles = styleSheet.create({
  row: { flexShrink: 1, marginRight: 16, ios: { marginRight: 8 } },
  clearOfCorner: { marginRight: 48 },
  labelBox: {
    flexShrink: 1,
    justifyContent: 'center',
    marginLeft: 16,
    marginRight: 16,
    minHeight: 50,
    ios: { marginLeft: 0, marginRight: 8 },
  },
  label: { color: colors.NEUTRAL_XDARK, fontFamily: 'Lato-Regular', fontSize: 12 },
});
