import { type StyleProp, View, type ViewStyle } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { Ring } from './Ring';

type BaseSpinnerProps = {
  color?: string;
  /** Inner radius of the ring. */
  radius?: number;
  thickness?: number;
  testID?: string;
};

export const BaseSpinner = ({ color = colors.BLUE, radius = 14, thickness = 3, testID }: BaseSpinnerProps) => (
  <View accessible accessibilityLabel="Carregando" testID={testID}>
    <Ring size={2 * (radius + thickness)} thickness={thickness} color={color} />
  </View>
);

/** Fills the space it is given while the data of a screen loads. */
export const Spinner = ({ style, ...ring }: BaseSpinnerProps & { style?: StyleProp<ViewStyle> }) => (
  <View style={[styles.defaultContainer, style]}>
    <BaseSpinner {...ring} />
  </View>
);

const styles = styleSheet.create({
  defaultContainer: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colors.NEUTRAL_XXLIGHT,
    padding: 40,
  },
});
