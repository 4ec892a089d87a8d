import MaterialIcons from '@expo/vector-icons/MaterialIcons';
import { type StyleProp, Text, View, type ViewStyle } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';

interface PrivacyIndicatorProps {
  isShared?: boolean;
  primaryColor: string;
  style?: StyleProp<ViewStyle>;
}

/** Who sees a teacher's highlight. */
export function PrivacyIndicator({ isShared = false, primaryColor, style }: PrivacyIndicatorProps) {
  const color = isShared ? primaryColor : colors.NEUTRAL_DARK;
  return (
    <View style={[styles.row, style]}>
      <MaterialIcons name={isShared ? 'lock-open' : 'lock-outline'} size={16} color={color} />
      <Text style={[styles.text, { color }]}>{isShared ? 'Minhas turmas' : 'Somente eu'}</Text>
    </View>
  );
}

const styles = styleSheet.create({
  row: {
    alignItems: 'center',
    borderBottomColor: colors.NEUTRAL_LIGHT,
    borderBottomWidth: 1,
    flexDirection: 'row',
    gap: 6,
    marginBottom: 10,
    paddingBottom: 8,
  },
  text: { flexShrink: 1, fontFamily: 'Lato-Regular', fontSize: 15 },
});
