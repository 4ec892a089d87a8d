import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { type StyleProp, Text, type TextStyle, View, type ViewStyle } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { ChipButton } from '../buttons/ChipButton';

interface OfflineViewProps {
  iconSize?: number;
  /** Without it there is no button. */
  performRefresh?: () => void;
  containerStyle?: StyleProp<ViewStyle>;
  primaryTextStyle?: StyleProp<TextStyle>;
  secondaryTextStyle?: StyleProp<TextStyle>;
}

/** Stands for what only the network can show. */
export const OfflineView = ({
  iconSize = 95,
  performRefresh,
  containerStyle,
  primaryTextStyle,
  secondaryTextStyle,
}: OfflineViewProps) => (
  <View style={[styles.container, containerStyle]}>
    <MaterialCommunityIcons name="wifi-off" size={iconSize} color={colors.BRAND_RED} />
    <Text style={[styles.primary, primaryTextStyle]}>Ops! Parece que você está sem internet.</Text>
    <Text style={[styles.secondary, secondaryTextStyle]}>Verifique sua conexão e tente novamente.</Text>
    {performRefresh && (
      <View style={styles.button}>
        <ChipButton label="Tente novamente" onPress={performRefresh} size="MEDIUM" />
      </View>
    )}
  </View>
);

const styles = styleSheet.create({
  container: {
    alignItems: 'center',
    backgroundColor: colors.NEUTRAL_LIGHTEST,
    borderRadius: 16,
    flex: 1,
    justifyContent: 'center',
    padding: 24,
  },
  primary: {
    color: colors.NEUTRAL_XXDARK,
    fontFamily: 'Lato-Bold',
    fontSize: 18,
    marginTop: 16,
    textAlign: 'center',
  },
  secondary: {
    color: colors.NEUTRAL_XXDARK,
    fontFamily: 'Lato-Regular',
    fontSize: 16,
    marginTop: 8,
    textAlign: 'center',
  },
  button: { marginTop: 24, maxWidth: 360, width: '80%' },
});
