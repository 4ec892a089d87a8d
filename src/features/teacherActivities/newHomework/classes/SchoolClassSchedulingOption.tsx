import type { ReactNode } from 'react';
import { Text, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { CloseButton } from '@/kit/buttons/CloseButton';
import { NativeTouchable } from '@/kit/touch/NativeTouchable';

interface SchoolClassSchedulingOptionProps {
  studentGroupName: string;
  selected: boolean;
  primaryColor: string;
  onPress(): void;
  /** Takes the homework away from the class. */
  onCancel?(): void;
  /** What has been chosen for the class. */
  children?: ReactNode;
}

const longestNameBesideButton = 4;

/** One class that can get the homework. */
export function SchoolClassSchedulingOption(props: SchoolClassSchedulingOptionProps) {
  const { studentGroupName: name, selected, primaryColor, onPress, onCancel, children } = props;
  const isLong = name.length > longestNameBesideButton;
  return (
    <View style={styles.place}>
      {/* For screen readers only the name is a button: if the tile were one, it would hide the buttons inside. */}
      <NativeTouchable accessible={false} onPress={onPress}>
        <View style={[styles.tile, selected && [styles.selected, { borderColor: primaryColor }]]}>
          <View style={!isLong && styles.row}>
            <Text
              accessibilityRole="button"
              aria-selected={selected}
              onPress={onPress}
              style={[styles.name, selected && [styles.bold, { color: primaryColor }]]}
              suppressHighlighting
            >
              {name}
            </Text>
            {selected && onCancel && (
              <View style={[styles.cancel, isLong && styles.below]}>
                <CloseButton
                  accessibilityLabel={`Não enviar para ${name}`}
                  color={colors.NEUTRAL_XDARK}
                  onPress={onCancel}
                  testID="unschedule-button"
                />
              </View>
            )}
          </View>
          {children}
        </View>
      </NativeTouchable>
    </View>
  );
}

const styles = styleSheet.create({
  place: { marginTop: 12, width: '100%' },
  tile: {
    borderColor: colors.NEUTRAL_MEDIUM,
    borderRadius: 4,
    borderWidth: 1,
    justifyContent: 'center',
    minHeight: 60,
    padding: 13,
  },
  // The thicker border takes its room from the padding, so that the tile keeps its size.
  selected: { borderWidth: 2, padding: 12 },
  row: { alignItems: 'center', flexDirection: 'row', justifyContent: 'space-between' },
  name: { color: colors.NEUTRAL_XXDARK, flexShrink: 1, fontFamily: 'Lato-Regular', fontSize: 18 },
  bold: { fontFamily: 'Lato-Bold' },
  // The close button is wider than its icon: this moves the icon to the edge of the tile's content.
  cancel: { alignSelf: 'flex-end', marginRight: -10 },
  below: { marginBottom: 10 },
});
