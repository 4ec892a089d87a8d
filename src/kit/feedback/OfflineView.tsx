import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { type StyleProp, type TextStyle, View, type ViewStyle } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { ChipButton } from '../buttons/ChipButton';
import { Message } from './Message';

interface OfflineViewProps {
  iconSize?: number;
  /** Without it there is no button. */
  performRefresh?: () => void;
  containerStyle?: StyleProp<ViewStyle>;
  primaryTextStyle?: StyleProp<TextStyle>;
  secondaryTextStyle?: StyleProp<TextStyle>;
}

/** Stands in place of content that can't be loaded offline. */
export const OfflineView = ({
  iconSize = 95,
  performRefresh,
  containerStyle,
  primaryTextStyle,
  secondaryTextStyle,
}: OfflineViewProps) => (
  <Message
    picture={<MaterialCommunityIcons name="wifi-off" size={iconSize} color={colors.BRAND_RED} />}
    style={[styles.page, containerStyle]}
    text="Verifique sua conexão e tente novamente."
    textStyle={secondaryTextStyle}
    title="Ops! Parece que você está sem internet."
    titleStyle={primaryTextStyle}
  >
    {performRefresh && (
      <View style={styles.button}>
        <ChipButton label="Tente novamente" onPress={performRefresh} size="MEDIUM" />
      </View>
    )}
  </Message>
);

const styles = styleSheet.create({
  page: { backgroundColor: colors.NEUTRAL_LIGHTEST, borderRadius: 16 },
  button: { maxWidth: 360, width: '80%' },
});
