import MaterialIcons from '@expo/vector-icons/MaterialIcons';
import type { ReactNode, Ref } from 'react';
import { Text, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { Drawer, type DrawerHandle, DrawerRow } from './Drawer';

type BottomDrawerProps = {
  ref: Ref<DrawerHandle>;
  options: readonly { text: string }[];
  /** -1 selects none. */
  selectedOptionIndex: number;
  /** The chosen option, once the drawer is gone; -1 when none was chosen. */
  onPress: (index: number) => void;
  /** Labels in capitals. */
  isUpper?: boolean;
  title?: string;
  /** One more row under the options. */
  extraOption?: ReactNode;
  onExtraOptionPress?: () => void;
};

/** A list of options, the current one ticked. */
export const BottomDrawer = ({
  ref,
  options,
  selectedOptionIndex,
  onPress,
  isUpper = true,
  title,
  extraOption,
  onExtraOptionPress,
}: BottomDrawerProps) => (
  <Drawer ref={ref} title={title} onClosed={onPress}>
    {(hide) => (
      <>
        {options.map(({ text }, index) => {
          const isSelected = index === selectedOptionIndex;
          const color = isSelected ? colors.BLUE : colors.NEUTRAL_DARK;
          const row = { isFirst: index === 0, isSelected, testID: text, onPress: () => hide(index) };
          return (
            // biome-ignore lint/suspicious/noArrayIndexKey: rows are told apart by their place alone
            <DrawerRow key={index} {...row}>
              {isSelected ? (
                <MaterialIcons name="check" size={22} color={color} style={styles.check} />
              ) : (
                <View style={styles.noCheck} />
              )}
              <Text style={[styles.label, { color }, isUpper && styles.capitals]}>{text}</Text>
            </DrawerRow>
          );
        })}
        {extraOption && (
          <DrawerRow
            isFirst={!options.length}
            onPress={() => {
              onExtraOptionPress?.();
              hide(-1);
            }}
          >
            {extraOption}
          </DrawerRow>
        )}
      </>
    )}
  </Drawer>
);

const styles = styleSheet.create({
  check: { marginRight: 8 },
  noCheck: { width: 30 },
  label: { flex: 1, fontFamily: 'Lato-Regular', fontSize: 14, letterSpacing: -0.7 },
  capitals: { textTransform: 'uppercase' },
});
