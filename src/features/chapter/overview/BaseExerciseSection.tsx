/*
 * Lays out a cover section that invites the reader to do exercises: a card with a title, a text, a
 * button and an illustration. The caller supplies texts, colours and pictures as one look, plus a
 * single onPress that serves both the card and its button. The screen's size decides which picture
 * is used and on which side of the texts it stands.
 */
import MaterialIcons from '@expo/vector-icons/MaterialIcons';
import { Image, type ImageSourcePropType, Text, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { isChromebook } from '@/common/styles/screenUtils';
import { styleSheet } from '@/common/styles/styleSheet';
import { GradientChipButton } from '@/kit/buttons/GradientChipButton';
import { useIsBigScreen } from '@/kit/contexts/OrientationContext';
import { NativeTouchable } from '@/kit/touch/NativeTouchable';
import { CoverSection } from './CoverSection';

export interface ExerciseSectionLook {
  coverTitle: string;
  innerTitle: string;
  innerText: string;
  buttonText: string;
  /**
   * Fills the button, as both ends of its gradient, which gives a plain colour. It also colours
   * the card's border if hasColoredBorder is set; otherwise the border is neutral.
   */
  primaryColor: string;
  hasColoredBorder: boolean;
  headerIllustrationSource: ImageSourcePropType;
  /**
   * The images get no width or height from the styles, so each source must bring its own size.
   * Bundled images do; in React Native one given by a `uri` alone would not show.
   */
  bodyIllustrationSources: { big: ImageSourcePropType; small: ImageSourcePropType };
}

export function BaseExerciseSection({
  coverTitle,
  innerTitle,
  // biome-ignore lint/performance/useDomNodeTextContent: a property of ours, not the text of a page's element
  innerText,
  buttonText,
  primaryColor,
  hasColoredBorder,
  headerIllustrationSource,
  bodyIllustrationSources,
  onPress,
}: ExerciseSectionLook & { onPress: () => void }) {
  const isBig = useIsBigScreen();
  // A Chromebook gets the wide layout only while its window counts as big. The texts then start 64
  // points from the card's border, through the box's padding, and drop their own left margin of
  // 16.
  const isWide = isBig && isChromebook();
  // Made once and placed in one of two spots below: before the texts on a small screen, after them
  // on a big one.
  const illustration = <Image source={isBig ? bodyIllustrationSources.big : bodyIllustrationSources.small} />;
  return (
    <View style={styles.block}>
      <CoverSection illustrationSource={headerIllustrationSource} title={coverTitle}>
        {/* Screen readers skip the card: the button on it does the same. */}
        <NativeTouchable accessible={false} onPress={onPress}>
          <View
            style={[
              styles.box,
              isBig && styles.spread,
              isWide && styles.wideBox,
              { borderColor: hasColoredBorder ? primaryColor : colors.NEUTRAL_MEDIUM },
            ]}
          >
            {!isBig && illustration}
            <View style={[styles.texts, isWide && styles.wideTexts]}>
              <Text style={styles.title}>{innerTitle}</Text>
              <Text style={styles.text}>{innerText}</Text>
              <GradientChipButton
                colors={[primaryColor, primaryColor]}
                extraStyle={styles.button}
                height={30}
                onPress={onPress}
                width={180}
              >
                <Text maxFontSizeMultiplier={1.3} style={styles.label}>
                  {buttonText}
                </Text>
                <MaterialIcons name="arrow-forward" size={15} color={colors.NEUTRAL_LIGHTEST} />
              </GradientChipButton>
            </View>
            {isBig && illustration}
          </View>
        </NativeTouchable>
      </CoverSection>
    </View>
  );
}

/**
 * The button is 30 high, so its label may grow by 1.3 at most: a line of 14 becomes 18.2, which
 * with 4 of padding above and below makes 26.2. The texts can shrink, so they wrap beside the
 * illustration instead of pushing it out, and the box clips what passes its rounded corners.
 */
const styles = styleSheet.create({
  block: { marginTop: 32, width: '90%' },
  box: {
    alignItems: 'center',
    backgroundColor: colors.NEUTRAL_LIGHTEST,
    borderRadius: 4,
    borderWidth: 1,
    flexDirection: 'row',
    overflow: 'hidden',
  },
  spread: { justifyContent: 'space-between', paddingVertical: 10 },
  wideBox: { paddingLeft: 64, paddingRight: 118 },
  texts: {
    alignItems: 'flex-start',
    flexShrink: 1,
    justifyContent: 'center',
    marginLeft: 16,
    paddingRight: 8,
    paddingVertical: 8,
  },
  wideTexts: { marginLeft: 0 },
  title: { color: colors.NEUTRAL_XXDARK, fontFamily: 'Lato-Bold', fontSize: 18, lineHeight: 22, marginBottom: 8 },
  text: {
    color: colors.NEUTRAL_XXDARK,
    flexShrink: 1,
    fontFamily: 'Lato-Regular',
    fontSize: 16,
    lineHeight: 16,
    marginBottom: 14,
    paddingBottom: 2, // else the lower ends of letters in the last line would be cut off
  },
  button: {
    alignItems: 'center',
    flexDirection: 'row',
    gap: 4,
    justifyContent: 'center',
    paddingHorizontal: 12,
    paddingVertical: 4,
  },
  label: {
    color: colors.NEUTRAL_LIGHTEST,
    fontFamily: 'Lato-Bold',
    fontSize: 12,
    lineHeight: 14,
    textTransform: 'uppercase',
  },
});
