import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { isChromebook } from '@/common/styles/screenUtils';
import { styleSheet } from '@/common/styles/styleSheet';
import { LiveText } from '@/kit/feedback/LiveText';
import { getStatusBarHeight } from '@/platform/systemBars';

/** A bar at the top of an exam while the device is offline. */
export function StickyConnectionErrorNotification({ visible }: { visible: boolean }) {
  if (!visible) return null;
  const marginTop = isChromebook() ? 11 : getStatusBarHeight();
  return (
    <View accessibilityRole="alert" style={[styles.bar, { marginTop }]}>
      <MaterialCommunityIcons color={colors.NEUTRAL_LIGHTEST} name="wifi-off" size={18} />
      <LiveText style={styles.text}>Você está sem conexão com a internet.</LiveText>
    </View>
  );
}

const styles = styleSheet.create({
  bar: {
    alignItems: 'center',
    backgroundColor: colors.ERROR_RED,
    flexDirection: 'row',
    justifyContent: 'center',
    minHeight: 40,
    paddingHorizontal: 8,
  },
  text: { color: colors.NEUTRAL_LIGHTEST, flexShrink: 1, fontFamily: 'Lato-Bold', fontSize: 14, marginLeft: 8 },
});
