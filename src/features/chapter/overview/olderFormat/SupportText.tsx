import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { Image, Text, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import checklist from '@/img/checklist.png';
import { GradientChipButton } from '@/kit/buttons/GradientChipButton';
import { useIsBigScreen } from '@/kit/contexts/OrientationContext';

/** Offers a text that lies outside of the app. */
export function SupportText({ onPress }: { onPress(): void }) {
  const isBig = useIsBigScreen();
  return (
    <View style={styles.card}>
      <Image accessibilityLabel="" source={checklist} />
      <View style={styles.content}>
        <View style={styles.texts}>
          <Text style={[styles.title, isBig && styles.bigTitle]}>Texto de apoio</Text>
          <Text style={[styles.line, isBig && styles.bigLine]}>
            Preparamos um material com tudo que você precisa saber sobre este capítulo
          </Text>
        </View>
        <View style={styles.button}>
          <GradientChipButton
            colors={[colors.NEUTRAL_LIGHTEST, colors.NEUTRAL_LIGHTEST]}
            height={29}
            onPress={onPress}
            testID="download"
            width={173}
          >
            <MaterialCommunityIcons color={colors.BLUE_TWO} name="download" size={16} />
            <Text maxFontSizeMultiplier={1.3} style={styles.label}>
              BAIXAR MATERIAL
            </Text>
          </GradientChipButton>
        </View>
      </View>
    </View>
  );
}

const styles = styleSheet.create({
  card: {
    alignItems: 'center',
    backgroundColor: colors.BLUE_TWO,
    borderRadius: 4,
    flexDirection: 'row',
    marginHorizontal: 16,
  },
  content: {
    alignItems: 'center',
    flex: 1,
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'space-between',
    paddingHorizontal: 2,
  },
  texts: { flex: 1, marginVertical: 15, minWidth: 200 },
  title: { color: colors.NEUTRAL_LIGHTEST, fontFamily: 'Lato-Black', fontSize: 24, letterSpacing: -0.21 },
  bigTitle: { fontSize: 28, letterSpacing: -0.25 },
  line: { color: colors.NEUTRAL_LIGHTEST, fontFamily: 'Lato-Regular', fontSize: 12, letterSpacing: -0.3 },
  bigLine: { fontSize: 16, letterSpacing: -0.4 },
  button: { marginRight: 37, marginVertical: 15 },
  label: { color: colors.BLUE_TWO, fontFamily: 'Lato-Bold', fontSize: 12, letterSpacing: -0.3, marginLeft: 8 },
});
