import MaterialIcons from '@expo/vector-icons/MaterialIcons';
import { View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { dropShadow } from '@/common/styles/dropShadow';
import { styleSheet } from '@/common/styles/styleSheet';
import { ChipButton } from '@/kit/buttons/ChipButton';
import { useIsOnline } from '@/store/hooks';

interface ReportActionBarProps {
  color: string;
  onEditDatesPress(): void;
  /** Absent before the activity has begun. */
  onEndPress?(): void;
}

/** What the author of an activity can do until it has ended. */
export function ReportActionBar({ color, onEditDatesPress, onEndPress }: ReportActionBarProps) {
  const look = { color, disabled: !useIsOnline(), size: 'LARGE' } as const;
  return (
    <View style={styles.bar}>
      <View style={styles.dates}>
        <ChipButton
          {...look}
          icon={<MaterialIcons name="create" />}
          label="Editar Prazo"
          onPress={onEditDatesPress}
          type="BORDERED"
        />
      </View>
      {onEndPress && (
        <View style={styles.end}>
          <ChipButton {...look} label="Encerrar" onPress={onEndPress} />
        </View>
      )}
    </View>
  );
}

const styles = styleSheet.create({
  bar: {
    backgroundColor: colors.NEUTRAL_LIGHTEST,
    flexDirection: 'row',
    flexWrap: 'wrap',
    gap: 8,
    padding: 12,
    ...dropShadow({ elevation: 5, height: -3, radius: 4 }),
  },
  // Each button gets the room that its words need, and its share of what is left.
  dates: { flexGrow: 1 },
  end: { flexGrow: 2 },
});
