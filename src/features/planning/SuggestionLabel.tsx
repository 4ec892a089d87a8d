import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { type StyleProp, Text, type TextStyle, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import type { SuggestionLabel } from '@/model/syllabi/suggestions';

interface LabelProps extends SuggestionLabel {
  style?: StyleProp<TextStyle>;
}

const getColor = ({ color, showWarning }: SuggestionLabel) =>
  color ?? (showWarning ? colors.ERROR_RED : colors.NEUTRAL_DARK);

/** For which school year a chapter is meant, and whether it fits the plan. */
export function SchoolYearSuggestionLabel({ style, ...label }: LabelProps) {
  const color = getColor(label);
  return (
    <View style={styles.row}>
      {label.showWarning && (
        <MaterialCommunityIcons
          accessibilityLabel="Aviso: o segmento do capítulo é incompatível com o planejamento"
          accessible
          color={color}
          name="alert"
          size={10}
          style={styles.alert}
        />
      )}
      <Text style={[styles.text, { color }, style]}>{label.text}</Text>
    </View>
  );
}

export const SchoolYearSuggestionChip = (label: LabelProps) => (
  <View style={[styles.chip, { borderColor: getColor(label) }]}>
    <SchoolYearSuggestionLabel {...label} style={[styles.small, label.style]} />
  </View>
);

const styles = styleSheet.create({
  row: { alignItems: 'center', flexDirection: 'row', flexShrink: 1 },
  alert: { marginRight: 4 },
  text: { flexShrink: 1, fontFamily: 'Lato-Bold', fontSize: 12 },
  chip: {
    alignItems: 'center',
    borderRadius: 13,
    borderWidth: 1,
    flexDirection: 'row',
    flexShrink: 1,
    minHeight: 20,
    paddingHorizontal: 10,
  },
  small: { fontSize: 10, textTransform: 'uppercase' },
});
