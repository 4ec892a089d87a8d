import MaterialIcons from '@expo/vector-icons/MaterialIcons';
import { Text, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import type { GlyphName } from '@/common/styles/glyphs';
import { styleSheet } from '@/common/styles/styleSheet';
import { DEPRECATED_TextButton } from '@/kit/buttons/DEPRECATED_TextButton';
import { NativeTouchable } from '@/kit/touch/NativeTouchable';

interface SummaryRowProps {
  iconName: GlyphName<'MaterialIcons'>;
  title: string;
  value?: string;
  disabled: boolean;
  testID: string;
  onPress(): void;
}

/** One of the teacher's choices. A press leads back to the page where it was made. */
export const SummaryRow = ({ iconName, title, value, disabled, testID, onPress }: SummaryRowProps) => (
  <NativeTouchable accessible={false} disabled={disabled} onPress={onPress}>
    <View style={styles.row}>
      <MaterialIcons color={colors.NEUTRAL_XDARK} name={iconName} size={24} />
      <Text style={styles.text}>
        <Text style={styles.title}>{title}: </Text>
        {value}
      </Text>
      <DEPRECATED_TextButton
        ariaLabel={`Editar ${title}`}
        disabled={disabled}
        onPress={onPress}
        testID={testID}
        text="EDITAR"
        textColor={colors.BLUE}
      />
    </View>
  </NativeTouchable>
);

const styles = styleSheet.create({
  row: { alignItems: 'center', flexDirection: 'row', gap: 16, minHeight: 80 },
  text: { color: colors.NEUTRAL_XXDARK, flex: 1, fontFamily: 'Lato-Regular', fontSize: 16 },
  title: { fontFamily: 'Lato-Bold' },
});
