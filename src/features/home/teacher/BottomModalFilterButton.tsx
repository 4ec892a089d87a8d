import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { useState } from 'react';
import { ScrollView, Text, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { GhostButton } from '@/kit/buttons/GhostButton';
import { CheckRow } from '@/kit/forms/CheckRow';
import { BottomModal } from '@/kit/modals/BottomModal';
import { NativeTouchable } from '@/kit/touch/NativeTouchable';
import type { FilterOption } from '@/model/home/corrections';

interface Selection {
  options: readonly FilterOption[];
  /** An empty list stands for all options. */
  selectedOptionsIds: string[];
  setSelectedOptionsIds: (ids: string[]) => void;
}

interface BottomModalFilterButtonProps extends Selection {
  buttonTitle: string;
  /** Set where there is nothing to choose. */
  inactiveButton?: boolean;
}

/** A pill that says what is chosen, and opens a sheet of check boxes. */
export function BottomModalFilterButton({
  buttonTitle,
  inactiveButton = false,
  ...selection
}: BottomModalFilterButtonProps) {
  const { options, selectedOptionsIds, setSelectedOptionsIds } = selection;
  const [isPressedOpen, setOpen] = useState(false);
  const isOpen = isPressedOpen && !inactiveButton;
  const count = selectedOptionsIds.length;
  const isPartial = count > 0 && count !== options.length;
  const isFilled = isOpen || isPartial;
  const color = inactiveButton ? colors.NEUTRAL_DARK : isFilled ? colors.LIGHTEST_BLUE : colors.BUTTON_BLUE_MEDIUM;

  const toggle = () => {
    if (count === 0) setSelectedOptionsIds(options.map(({ id }) => id));
    setOpen(!isOpen);
  };
  return (
    <>
      <NativeTouchable
        accessibilityLabel={`Filtro de ${buttonTitle}`}
        accessibilityRole="button"
        aria-expanded={isOpen}
        disabled={inactiveButton}
        onPress={toggle}
      >
        <View style={[styles.pill, { borderColor: color }, isFilled && !inactiveButton && styles.filled]}>
          <Text numberOfLines={1} style={[styles.label, { color }]}>
            {buttonTitle}
            {!inactiveButton && ': '}
            {!inactiveButton && (
              <>
                <Text style={styles.bold}>{isPartial ? count : 'Todas '}</Text>
                {isPartial && ' selecionada(s)'}
              </>
            )}
          </Text>
          <MaterialCommunityIcons
            name={isOpen ? 'chevron-up' : 'chevron-down'}
            size={20}
            color={isFilled ? colors.NEUTRAL_LIGHTEST : color}
          />
        </View>
      </NativeTouchable>
      <BottomModal visible={isOpen} onDismissRequest={() => setOpen(false)}>
        <ModalFilter {...selection} title={buttonTitle} close={() => setOpen(false)} />
      </BottomModal>
    </>
  );
}

/** Each press counts at once: the list behind the sheet follows it. */
function ModalFilter({
  title,
  close,
  options,
  selectedOptionsIds,
  setSelectedOptionsIds,
}: Selection & { title: string; close: () => void }) {
  const isAll = selectedOptionsIds.length === options.length;
  const isNone = selectedOptionsIds.length === 0;
  const toggle = (id: string) =>
    setSelectedOptionsIds(
      selectedOptionsIds.includes(id) ? selectedOptionsIds.filter((one) => one !== id) : [...selectedOptionsIds, id],
    );
  return (
    <View style={styles.sheet}>
      <Text style={styles.title}>{title}</Text>
      <CheckRow
        color={colors.BUTTON_BLUE_MEDIUM}
        isChecked={isAll}
        isPartlyChecked={!isAll && !isNone}
        name="Selecionar tudo"
        onPress={() => setSelectedOptionsIds(isAll ? [] : options.map(({ id }) => id))}
      />
      <ScrollView nestedScrollEnabled persistentScrollbar style={styles.options}>
        {options.map(({ id, title: name }) => (
          <CheckRow
            key={id}
            accessibilityLabel={`Selecionar a ${name}`}
            color={colors.BUTTON_BLUE_MEDIUM}
            isChecked={selectedOptionsIds.includes(id)}
            name={name}
            onPress={() => toggle(id)}
            testID="checkbox-select"
          />
        ))}
      </ScrollView>
      <GhostButton label="Voltar" size="LARGE" onPress={close} />
    </View>
  );
}

const styles = styleSheet.create({
  pill: {
    alignItems: 'center',
    backgroundColor: colors.NEUTRAL_LIGHTEST,
    borderRadius: 20,
    borderWidth: 2,
    flexDirection: 'row',
    gap: 4,
    minHeight: 34,
    maxWidth: 250,
    paddingHorizontal: 12,
  },
  filled: { backgroundColor: colors.DARK_BLUE, borderColor: colors.DARK_BLUE },
  label: { flexShrink: 1, fontFamily: 'Lato-Regular', fontSize: 14 },
  bold: { fontFamily: 'Lato-Bold' },
  sheet: { gap: 8, padding: 16 },
  title: { color: colors.NEUTRAL_XXDARK, fontFamily: 'Lato-Bold', fontSize: 18 },
  options: { maxHeight: 240 },
});
