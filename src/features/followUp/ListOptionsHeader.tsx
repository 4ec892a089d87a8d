import MaterialIcons from '@expo/vector-icons/MaterialIcons';
import { Text, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { layoutConstants } from '@/common/styles/layoutConstants';
import { styleSheet } from '@/common/styles/styleSheet';
import { NativeTouchable } from '@/kit/touch/NativeTouchable';
import { fingertip } from '@/kit/touch/useTouchRoom';

interface ListOptionsHeaderProps {
  title?: string;
  /** Name the order and the filter that are in force. */
  selectedOptionLabels: readonly string[];
  /** Set where the button clears the choice, instead of opening the sheet of options. */
  displayClearButton?: boolean;
  onButtonPress: () => void;
}

/** Stands above a list and says how it is ordered and filtered. */
export const ListOptionsHeader = ({
  title,
  selectedOptionLabels,
  displayClearButton = false,
  onButtonPress,
}: ListOptionsHeaderProps) => (
  <View style={styles.header}>
    {title && (
      <Text accessibilityRole="header" style={styles.title}>
        {title}
      </Text>
    )}
    <View style={styles.row}>
      <Text numberOfLines={1} style={styles.showing}>
        Exibindo: <Text style={styles.labels}>{selectedOptionLabels.join(' • ')}</Text>
      </Text>
      <NativeTouchable onPress={onButtonPress} testID="list-options-header-button">
        <View style={styles.button}>
          {!displayClearButton && <MaterialIcons color={colors.BLUE} name="swap-vert" size={20} />}
          <Text style={styles.buttonText}>{displayClearButton ? 'LIMPAR' : 'FILTRAR POR'}</Text>
        </View>
      </NativeTouchable>
    </View>
  </View>
);

const styles = styleSheet.create({
  header: { alignSelf: 'center', maxWidth: '100%', paddingVertical: 8, width: layoutConstants.CONTENT_WIDTH },
  title: { color: colors.NEUTRAL_XXDARK, fontFamily: 'Lato-Bold', fontSize: 16 },
  // With large letters the button wraps to a line of its own: beside it the text would be cut too short.
  row: { alignItems: 'center', columnGap: 16, flexDirection: 'row', flexWrap: 'wrap' },
  showing: {
    color: colors.NEUTRAL_XDARK,
    flexBasis: 160,
    flexGrow: 1,
    fontFamily: 'Lato-Regular',
    fontSize: 14,
  },
  labels: { color: colors.NEUTRAL_XXDARK, fontFamily: 'Lato-Bold' },
  button: { alignItems: 'center', flexDirection: 'row', gap: 4, minHeight: fingertip },
  buttonText: { color: colors.BLUE, fontFamily: 'Lato-Bold', fontSize: 14 },
});
