import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { Text, View } from 'react-native';
import { dayjs } from '@/common/dayjs';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { DayPicker } from '@/kit/forms/DayPicker';
import { NativeTouchable } from '@/kit/touch/NativeTouchable';
import { useLineInView } from '@/kit/typing/useLineInView';

interface DateFieldProps {
  name: 'start' | 'end';
  label: string;
  /** Stands after the label, in `color`. */
  note?: string;
  icon: 'calendar' | 'calendar-today';
  date: Date | null;
  min: Date;
  max?: Date;
  color?: string;
  isLocked: boolean;
  isOpen: boolean;
  onPress(): void;
  onChange(day: Date): void;
}

/** One of an activity's dates. A press opens a month below it, to choose another day. */
export function DateField({
  name,
  label,
  note,
  icon,
  date,
  min,
  max,
  color,
  isLocked,
  isOpen,
  onPress,
  onChange,
}: DateFieldProps) {
  // Scrolls to the month, which may open below the edge of a low screen.
  const { area } = useLineInView(isOpen);
  return (
    <View {...area}>
      <NativeTouchable aria-expanded={isOpen} disabled={isLocked} onPress={onPress} testID={`touchable-${name}`}>
        <View style={styles.row}>
          <MaterialCommunityIcons color={colors.NEUTRAL_XXDARK} name={icon} size={25} />
          <View style={styles.texts}>
            <Text style={styles.label}>
              {label}
              {note && <Text style={{ color }}>{` ${note}`}</Text>}
            </Text>
            <Text style={[styles.date, !date && styles.missing, isLocked && styles.dimmed]}>
              {date ? dayjs(date).format('dddd, D MMM') : 'Selecione'}
            </Text>
          </View>
        </View>
      </NativeTouchable>
      {isOpen && (
        <View testID={`datepicker-${name}`}>
          <DayPicker color={color} max={max} min={min} onChange={onChange} value={date} />
        </View>
      )}
    </View>
  );
}

const styles = styleSheet.create({
  row: { alignItems: 'center', flexDirection: 'row', gap: 16, minHeight: 55 },
  texts: { flex: 1 },
  label: { color: colors.NEUTRAL_XDARK, fontFamily: 'Lato-Bold', fontSize: 12 },
  date: { color: colors.NEUTRAL_XXDARK, fontFamily: 'Lato-Regular', fontSize: 16 },
  missing: { color: colors.RED, fontFamily: 'Lato-Bold' },
  dimmed: { opacity: 0.5 },
});
