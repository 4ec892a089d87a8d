import { Image, type ImageSourcePropType, type StyleProp, Text, View, type ViewStyle } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';

export interface HomeworkResultsBoxProps {
  image: ImageSourcePropType;
  title: string;
  value: string;
  style?: StyleProp<ViewStyle>;
}

/** One figure of a report. */
export const HomeworkResultsBox = ({ image, title, value, style }: HomeworkResultsBoxProps) => (
  <View accessible style={[styles.box, style]}>
    <Image accessibilityLabel="" source={image} style={styles.image} />
    <View style={styles.texts}>
      <Text style={styles.title}>{title}</Text>
      {!!value && <Text style={styles.value}>{value}</Text>}
    </View>
  </View>
);

const styles = styleSheet.create({
  box: {
    alignItems: 'center',
    backgroundColor: colors.NEUTRAL_LIGHTEST,
    borderRadius: 8,
    flexDirection: 'row',
    gap: 12,
    paddingHorizontal: 12,
    paddingVertical: 8,
  },
  image: { height: 48, width: 48 },
  texts: { flexShrink: 1 },
  title: { color: colors.NEUTRAL_XDARK, fontFamily: 'Lato-Regular', fontSize: 14 },
  value: { color: colors.NEUTRAL_XDARK, fontFamily: 'Lato-Bold', fontSize: 24 },
});
