import { type StyleProp, Text, type TextStyle, View, type ViewStyle } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { useSegmentFont } from '../contexts/SegmentContext';
import { NativeTouchable } from '../touch/NativeTouchable';

interface ExtraStyles {
  buttonExtraStyle?: StyleProp<ViewStyle>;
  textExtraStyle?: StyleProp<TextStyle>;
}

interface MultipleSelectionButtonsProps extends ExtraStyles {
  buttons: readonly { id: string; title: string }[];
  /** In the order in which they were chosen. */
  selectedOptionsIds: readonly string[];
  setSelectedOptionsIds(ids: string[]): void;
  disabledOptionsIds?: readonly string[];
}

/** Chips of which any number can be chosen. */
export const MultipleSelectionButtons = ({
  buttons,
  selectedOptionsIds,
  setSelectedOptionsIds,
  disabledOptionsIds = [],
  ...extraStyles
}: MultipleSelectionButtonsProps) => (
  <View style={styles.chips}>
    {buttons.map(({ id, title }) => {
      const others = selectedOptionsIds.filter((one) => one !== id);
      const isSelected = others.length < selectedOptionsIds.length;
      const isDisabled = disabledOptionsIds.includes(id);
      return (
        <MultipleSelectionButton
          {...extraStyles}
          key={id}
          isDisabled={isDisabled}
          isSelected={isSelected && !isDisabled}
          onPress={() => setSelectedOptionsIds(isSelected ? others : [...others, id])}
          title={title}
        />
      );
    })}
  </View>
);

interface MultipleSelectionButtonProps extends ExtraStyles {
  title: string;
  isSelected: boolean;
  isDisabled?: boolean;
  onPress(): void;
}

const looks = {
  desabilitado: { backgroundColor: colors.NEUTRAL_LIGHT, borderColor: colors.NEUTRAL_LIGHT },
  selecionado: { backgroundColor: colors.BUTTON_BLUE_MEDIUM, borderColor: colors.BUTTON_BLUE_MEDIUM },
  'não selecionado': { backgroundColor: colors.NEUTRAL_LIGHTEST, borderColor: colors.NEUTRAL_LIGHT },
};

function MultipleSelectionButton(props: MultipleSelectionButtonProps) {
  const { title, isSelected, isDisabled = false, onPress, buttonExtraStyle, textExtraStyle } = props;
  const fontFamily = useSegmentFont('Bold');
  const state = isDisabled ? 'desabilitado' : isSelected ? 'selecionado' : 'não selecionado';
  return (
    <NativeTouchable accessibilityLabel={`botão de ${title} ${state}`} disabled={isDisabled} onPress={onPress}>
      <View style={styles.touched}>
        <View style={[styles.chip, looks[state], buttonExtraStyle]}>
          <Text style={[styles.text, { fontFamily }, isSelected && styles.selectedText, textExtraStyle]}>{title}</Text>
        </View>
      </View>
    </NativeTouchable>
  );
}

const styles = styleSheet.create({
  chips: { flexDirection: 'row', flexWrap: 'wrap', margin: -4, marginVertical: -8 },
  // A chip also takes touches in half of the distance to each neighbour, for broad fingertips.
  touched: { maxWidth: '100%', paddingHorizontal: 4, paddingVertical: 8 },
  chip: {
    alignItems: 'center',
    borderRadius: 16,
    borderWidth: 1,
    justifyContent: 'center',
    minHeight: 28,
    minWidth: 61,
    paddingHorizontal: 12,
    paddingVertical: 3,
  },
  text: { color: colors.NEUTRAL_XXDARK, fontSize: 14 },
  selectedText: { color: colors.NEUTRAL_LIGHTEST },
});
