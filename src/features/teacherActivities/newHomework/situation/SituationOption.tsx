import MaterialIcons from '@expo/vector-icons/MaterialIcons';
import { Text, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import type { GlyphName } from '@/common/styles/glyphs';
import { styleSheet } from '@/common/styles/styleSheet';
import { NativeTouchable } from '@/kit/touch/NativeTouchable';

interface SituationOptionProps {
  title: string;
  icon: GlyphName<'MaterialIcons'>;
  selected: boolean;
  onPress(): void;
  primaryColor: string;
}

export const SituationOption = ({ title, icon, selected, onPress, primaryColor }: SituationOptionProps) => (
  <NativeTouchable accessibilityRole="radio" aria-checked={selected} onPress={onPress}>
    <View style={[styles.tile, selected && [styles.selected, { borderColor: primaryColor }]]}>
      <MaterialIcons color={selected ? primaryColor : colors.NEUTRAL_DARK} name={icon} size={23} />
      <Text style={[styles.title, selected && [styles.bold, { color: primaryColor }]]}>{title}</Text>
    </View>
  </NativeTouchable>
);

const styles = styleSheet.create({
  tile: {
    alignItems: 'center',
    borderColor: colors.NEUTRAL_MEDIUM,
    borderRadius: 4,
    borderWidth: 1,
    flexDirection: 'row',
    gap: 16,
    margin: 1,
    marginTop: 30,
    minHeight: 66,
    padding: 17,
  },
  // The thicker border takes its room from the padding, so that the tile keeps its size.
  selected: { borderWidth: 2, padding: 16 },
  title: { color: colors.NEUTRAL_XXDARK, flexShrink: 1, fontFamily: 'Lato-Regular', fontSize: 18 },
  bold: { fontFamily: 'Lato-Bold' },
});
