/*
 * Presents a list of options as check rows and hands the chosen ids back when the person saves.
 * Whether several options or just one can be ticked depends on `allLabel` being given. Ticks live
 * in local state until then, so going back drops them and the caller's choice stays as it was. The
 * caller shows the modal by mounting it, as it is visible for as long as it is rendered.
 */
import { useState } from 'react';
import { ScrollView, Text, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { layoutConstants } from '@/common/styles/layoutConstants';
import { styleSheet } from '@/common/styles/styleSheet';
import { ChipButton } from '@/kit/buttons/ChipButton';
import { CheckRow } from '@/kit/forms/CheckRow';
import { SafeModal } from '@/kit/modals/SafeModal';
import type { Option } from './exportChoices';

interface ExportModalOptionsSelectorProps {
  title: string;
  /**
   * Ids must be unique: they serve as React keys and as the values that are ticked.
   */
  options: readonly Option[];
  /** Ids of the options that are chosen so far. */
  optionsChecked: readonly string[];
  /** The label of the box that ticks or clears all options. Without it only one option can be chosen. */
  allLabel?: string;
  /**
   * Also called when the system asks to close the modal, such as by the Android back button.
   */
  onBack(): void;
  /**
   * Receives an empty array if nothing is ticked, so the caller has to give that case a meaning.
   */
  onSave(ids: string[]): void;
}

/** Covers the whole screen while options are chosen. */
export function ExportModalOptionsSelector(props: ExportModalOptionsSelectorProps) {
  const { title, options, optionsChecked, allLabel, onBack, onSave } = props;
  // Read on mount only: later changes of `optionsChecked` don't reach an open modal. The copy
  // turns the readonly array into one that the state can hold.
  const [checked, setChecked] = useState([...optionsChecked]);
  // Comparing counts is enough as long as the ticked ids are distinct and all come from `options`.
  const areAllChecked = checked.length === options.length;
  const toggle = (id: string) => {
    // With a single choice the new id replaces the old one, and pressing the ticked row again
    // leaves it ticked. With several, pressing b while a and b are ticked leaves a, and pressing
    // it once more gives a, b.
    if (!allLabel) return setChecked([id]);
    setChecked(checked.includes(id) ? checked.filter((one) => one !== id) : [...checked, id]);
  };
  return (
    <SafeModal animationType="slide" onRequestClose={onBack} visible>
      <View style={styles.screen}>
        <Text accessibilityRole="header" style={styles.title}>
          {title}
        </Text>
        <ScrollView style={styles.options}>
          {allLabel && (
            <CheckRow
              color={colors.BLUE}
              isChecked={areAllChecked}
              name={allLabel}
              onPress={() => setChecked(areAllChecked ? [] : options.map(({ id }) => id))}
            />
          )}
          {options.map(({ id, name }) => (
            <CheckRow
              color={colors.BLUE}
              isChecked={checked.includes(id)}
              key={id}
              name={name}
              onPress={() => toggle(id)}
            />
          ))}
        </ScrollView>
        <View style={styles.buttons}>
          <ChipButton label="SALVAR" onPress={() => onSave(checked)} size="LARGE" />
          <ChipButton label="Voltar" onPress={onBack} size="XLARGE" type="TEXT_ONLY" />
        </View>
      </View>
    </SafeModal>
  );
}

const styles = styleSheet.create({
  screen: {
    alignSelf: 'center',
    backgroundColor: colors.NEUTRAL_LIGHTEST,
    flex: 1,
    maxWidth: layoutConstants.CONTENT_WIDTH,
    padding: 16,
    width: '100%',
  },
  title: { color: colors.NEUTRAL_XXDARK, fontFamily: 'Lato-Bold', fontSize: 18, paddingVertical: 16 },
  options: { flex: 1 },
  buttons: { alignItems: 'center', gap: 8, paddingTop: 16 },
});
