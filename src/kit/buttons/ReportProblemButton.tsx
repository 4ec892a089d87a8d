import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { type StyleProp, Text, View, type ViewStyle } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { NativeTouchable } from '../touch/NativeTouchable';

type ReportProblemButtonProps = {
  onPress?: () => void;
  testID?: string;
  accessibilityLabel?: string;
  color?: string;
  label?: string;
  style?: StyleProp<ViewStyle>;
};

export const ReportProblemButton = ({
  onPress,
  testID,
  accessibilityLabel = 'Reportar problema.',
  color = colors.NEUTRAL_LIGHTEST,
  label,
  style,
}: ReportProblemButtonProps) => (
  <NativeTouchable accessibilityLabel={accessibilityLabel} onPress={onPress} testID={testID}>
    <View style={[styles.column, style]}>
      <MaterialCommunityIcons name="message-text-outline" size={24} color={color} />
      {!!label && <Text style={styles.label}>{label}</Text>}
    </View>
  </NativeTouchable>
);

const styles = styleSheet.create({
  column: { alignItems: 'center', padding: 10 },
  label: { fontFamily: 'Lato-Regular', fontSize: 14, marginLeft: 8 },
});
