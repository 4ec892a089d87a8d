/*
 * Shows a bottom sheet with radio groups for filters and orderings and a button that applies them.
 * The choices in force come in as props; presses are gathered in local state on top of them and
 * reach the caller when the button is pressed. Dismissing the sheet, its close button and applying
 * all end in the same close function, which drops the local state and then calls onHide. Section
 * splits the options into titled groups, and SectionOptions draws the rows of a group.
 */
import { groupBy } from 'es-toolkit';
import { useState } from 'react';
import { Text, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { layoutConstants } from '@/common/styles/layoutConstants';
import { styleSheet } from '@/common/styles/styleSheet';
import { Chip } from '@/kit/buttons/Chip';
import { CloseButton } from '@/kit/buttons/CloseButton';
import { BottomModal } from '@/kit/modals/BottomModal';
import { NativeTouchable } from '@/kit/touch/NativeTouchable';
import { StyledTouchable } from '@/kit/touch/StyledTouchable';
import { fingertip } from '@/kit/touch/useTouchRoom';
import { RadioBox } from './RadioBox';

/**
 * Objects with more fields fit as well, so a list can pass its full orderings or filters and look
 * the chosen one up by its key afterwards.
 */
interface ListOption {
  /** Unique within its list. */
  key: string;
  label: string;
  /** Title of the group that it belongs to. */
  section: string;
}

/**
 * A press can replace null with a key, but no option brings null back.
 */
type Key = string | null;

interface ListOptionsModalProps {
  /**
   * Without this list its groups are left out, and the initial filter key goes back to the caller
   * unchanged on applying. The same holds for the orderings.
   */
  availableFilters?: readonly ListOption[];
  availableOrderings?: readonly ListOption[];
  /** The filter and the order that are in force; null for none. */
  initiallySelectedFilterKey?: Key;
  initiallySelectedOrderingKey?: Key;
  /**
   * Also called after applying, once onOptionsSelection has returned.
   */
  onHide: () => void;
  /** Called by "APLICAR" alone, also when nothing has changed. */
  onOptionsSelection: (orderingKey: Key, filterKey: Key) => void;
  /**
   * The sheet does not hide itself: the caller has to set this to false when onHide is called.
   */
  visible?: boolean;
}

/** A sheet in which people choose the order of a list and what it shows. */
export function ListOptionsModal({
  availableFilters,
  availableOrderings,
  initiallySelectedFilterKey = null,
  initiallySelectedOrderingKey = null,
  onHide,
  onOptionsSelection,
  visible = false,
}: ListOptionsModalProps) {
  /** What was pressed since the sheet opened. Where nothing was, the choice that is in force stays marked. */
  const [marked, mark] = useState<{ filterKey?: string; orderingKey?: string }>({});
  // The initial key fills in where nothing was marked. With "last60days" and null in force and
  // marked holding just the filter "wholeYear", the result is "wholeYear" and null. As this is
  // worked out at each render and not copied into state, new initial keys take effect at once.
  const { filterKey = initiallySelectedFilterKey, orderingKey = initiallySelectedOrderingKey } = marked;
  const close = () => {
    // The component can stay mounted while the sheet is hidden, so marks that were not applied
    // would still be there at the next opening if they were not cleared here.
    mark({});
    onHide();
  };
  return (
    <BottomModal onDismissRequest={close} visible={visible}>
      <View style={styles.sheet}>
        {availableFilters && (
          <Section
            availableOptions={availableFilters}
            onClose={close}
            selectedOption={filterKey}
            selectionCallback={(key) => mark({ ...marked, filterKey: key })}
          />
        )}
        {availableOrderings && (
          <Section
            availableOptions={availableOrderings}
            onClose={availableFilters ? undefined : close}
            selectedOption={orderingKey}
            selectionCallback={(key) => mark({ ...marked, orderingKey: key })}
          />
        )}
        <StyledTouchable
          onPress={() => {
            // Both keys were worked out in this render, so clearing the marks in close does not
            // change what is reported. The ordering goes first, although the filters stand above
            // it on the sheet.
            onOptionsSelection(orderingKey, filterKey);
            close();
          }}
          style={styles.apply}
          testID="confirm-btn"
        >
          <Chip
            backgroundColor={colors.BLUE}
            height={40}
            style={styles.chip}
            width={layoutConstants.SUBMIT_BUTTON_WIDTH}
          >
            <Text style={styles.applyText}>APLICAR</Text>
          </Chip>
        </StyledTouchable>
      </View>
    </BottomModal>
  );
}

interface SectionProps {
  availableOptions: readonly ListOption[];
  selectedOption: Key;
  selectionCallback: (key: string) => void;
  /** Gives the first group a close button. */
  onClose?: () => void;
}

/**
 * Groups appear in the order in which their sections first occur, and options keep their order
 * within a group: sections A, B, A give group A with two options, then B with one. The title
 * serves as React key, which works because grouping makes it unique. All groups share one selected
 * key, so a press in one group takes the mark away from another.
 */
const Section = ({ availableOptions, onClose, ...choice }: SectionProps) =>
  Object.entries(groupBy(availableOptions, ({ section }) => section)).map(([title, options], index) => (
    <View key={title} accessibilityRole="radiogroup" aria-label={title}>
      <View style={styles.heading}>
        <Text accessibilityRole="header" style={styles.title}>
          {title}
        </Text>
        {onClose && index === 0 && (
          <CloseButton accessibilityLabel="Fechar" color={colors.NEUTRAL_XDARK} onPress={onClose} />
        )}
      </View>
      <SectionOptions {...choice} availableOptions={options} />
    </View>
  ));

const SectionOptions = ({ availableOptions, selectedOption, selectionCallback }: Omit<SectionProps, 'onClose'>) =>
  availableOptions.map(({ key, label }) => {
    // A null key, or one that is not in the list, matches no option and leaves the group without a
    // mark.
    const isSelected = key === selectedOption;
    return (
      <NativeTouchable
        key={key}
        accessibilityRole="radio"
        aria-checked={isSelected}
        hasNeighbours
        onPress={() => selectionCallback(key)}
        testID={`touchable-${key}`}
      >
        <View style={styles.option}>
          <RadioBox isSelected={isSelected} />
          <Text style={[styles.label, isSelected && styles.selected]}>{label}</Text>
        </View>
      </NativeTouchable>
    );
  });

/**
 * The title and the labels take up the width that is left, so the close button sits at the far
 * edge and long labels wrap beside their radio.
 */
const styles = styleSheet.create({
  sheet: {
    alignSelf: 'center',
    gap: 8,
    maxWidth: layoutConstants.NARROW_CONTENT_WIDTH,
    paddingBottom: 24,
    paddingHorizontal: 16,
    paddingTop: 8,
    width: '100%',
  },
  heading: { alignItems: 'center', flexDirection: 'row', minHeight: fingertip },
  title: { color: colors.NEUTRAL_XXDARK, flex: 1, fontFamily: 'Lato-Bold', fontSize: 16 },
  option: { alignItems: 'center', flexDirection: 'row', gap: 12, minHeight: fingertip, paddingVertical: 4 },
  label: { color: colors.NEUTRAL_XXDARK, flex: 1, fontFamily: 'Lato-Regular', fontSize: 16 },
  selected: { fontFamily: 'Lato-Bold' },
  apply: { alignSelf: 'center', marginTop: 8, maxWidth: '100%' },
  chip: { maxWidth: '100%' },
  applyText: { color: colors.NEUTRAL_LIGHTEST, fontFamily: 'Lato-Bold', fontSize: 14 },
});
