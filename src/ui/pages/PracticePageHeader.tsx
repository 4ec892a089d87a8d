/*
 * Draws the coloured band that opens a special page, with its name, title, illustration and a line
 * below. `PracticePageHeader` only words that line for a student or a teacher and hands the rest
 * to `SpecialPageHeader`, which takes colour and picture from the page type.
 */
import { Image, Text, View } from 'react-native';
import { ensureParagraph } from '@/common/htmlUtils';
import { capitalize, pluralize } from '@/common/stringUtils';
import { colors } from '@/common/styles/colors';
import { layoutConstants } from '@/common/styles/layoutConstants';
import { styleSheet } from '@/common/styles/styleSheet';
import { HtmlRenderer } from '@/kit/html/HtmlRenderer';
import { getCardName } from '@/model/chapters/cardNames';
import { getSpecialPageInfoFor } from '@/model/chapters/specialPages';

interface PracticePageHeaderProps {
  /** HTML. */
  title: string;
  numberOfQuestions: number;
  isStudent: boolean;
  /**
   * Puts the illustration beside the texts. Otherwise it stands between title and subtitle, 80
   * high.
   */
  isBigScreen: boolean;
}

/** What a page of exercises begins with. */
export const PracticePageHeader = ({ numberOfQuestions, isStudent, ...header }: PracticePageHeaderProps) => {
  // With 5 questions a student reads "5 questões para você fazer sem medo de errar". The noun
  // follows the number, the ending follows the role.
  const questions = `${numberOfQuestions} ${pluralize(numberOfQuestions, 'questão', 'questões')}`;
  const purpose = isStudent ? 'para você fazer sem medo de errar' : 'com resolução sempre disponível para a turma';
  return <SpecialPageHeader {...header} specialPageType="practice" subTitle={`${questions} ${purpose}`} />;
};
PracticePageHeader.displayName = 'PracticePageHeader';

interface SpecialPageHeaderProps {
  title: string;
  subTitle: string;
  specialPageType: string;
  isBigScreen: boolean;
}

/**
 * Works for other page types as well, since all that is special about practice comes in by props.
 */
export function SpecialPageHeader({ title, subTitle, specialPageType, isBigScreen }: SpecialPageHeaderProps) {
  const { backgroundColor, getImageSource } = getSpecialPageInfoFor(specialPageType);
  // Asks for the same variant at both screen sizes, as only the position and size of the picture
  // differ. Without a picture, the texts stand alone.
  const illustration = getImageSource({ isAboveBreakpoint: true });
  return (
    <View style={[styles.band, { backgroundColor }]}>
      <View style={[styles.row, isBigScreen && styles.spread]}>
        <View style={styles.texts}>
          <Text style={styles.name}>{getCardName(specialPageType)}:</Text>
          <HtmlRenderer html={ensureParagraph(capitalize(title))} htmlStyles={titleStyles} />
          {!isBigScreen && illustration && (
            <Image source={illustration} resizeMode="contain" style={styles.illustrationBelow} />
          )}
          <Text numberOfLines={2} style={styles.subTitle}>
            {subTitle}
          </Text>
        </View>
        {isBigScreen && illustration && <Image source={illustration} style={styles.illustrationBeside} />}
      </View>
    </View>
  );
}
SpecialPageHeader.displayName = 'SpecialPageHeader';

/**
 * Styles the `p` tag, which is why the title goes through `ensureParagraph` first: a bare title
 * would miss this style. `capitalize` runs before that, on the title and not on an added tag. The
 * object lives outside the component so that it stays the same between renders.
 */
const titleStyles = {
  p: { color: colors.NEUTRAL_XXDARK, fontFamily: 'Lato-Black', fontSize: 24, lineHeight: 29 },
};

/**
 * The 32 in `maxWidth` makes up for the padding of 16 on either side, so the content itself can be
 * as wide as the constant says.
 */
const styles = styleSheet.create({
  band: { alignItems: 'center', paddingVertical: 48, width: '100%' },
  row: {
    alignItems: 'center',
    flexDirection: 'row',
    justifyContent: 'center',
    maxWidth: layoutConstants.NEW_CHAPTER_CONTENT_MAX_WIDTH + 32,
    paddingHorizontal: 16,
    width: '100%',
  },
  spread: { justifyContent: 'space-between' },
  texts: { flex: 1 },
  name: { color: colors.NEUTRAL_XXDARK, fontFamily: 'Lato-Black', fontSize: 32, lineHeight: 38 },
  illustrationBelow: { alignSelf: 'center', height: 80, marginTop: 16, width: '100%' },
  illustrationBeside: { marginLeft: 8 },
  subTitle: { color: colors.NEUTRAL_XXDARK, fontFamily: 'Lato-Bold', fontSize: 20, lineHeight: 24, marginTop: 24 },
});
