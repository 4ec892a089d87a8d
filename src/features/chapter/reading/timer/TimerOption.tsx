import { Text, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { NativeTouchable } from '@/kit/touch/NativeTouchable';

interface TimerOptionProps {
  text: string;
  accessibilityLabel?: string;
  onPress: () => void;
}

export const TimerOption = ({ text, ...touch }: TimerOptionProps) => (
  <View style={styles.place}>
    <NativeTouchable {...touch}>
      <View style={styles.circle}>
        <Text maxFontSizeMultiplier={1.2} style={styles.text}>
          {text}
        </Text>
      </View>
    </NativeTouchable>
  </View>
);

const diameter = 88;
const styles = styleSheet.create({
  place: { margin: 8 },
  circle: {
    alignItems: 'center',
    borderColor: colors.NEUTRAL_MEDIUM,
    borderRadius: diameter / 2,
    borderWidth: 1,
    height: diameter,
    justifyContent: 'center',
    width: diameter,
  },
  text: { color: colors.BLUE, fontFamily: 'Lato-Black', fontSize: 24 },
});
