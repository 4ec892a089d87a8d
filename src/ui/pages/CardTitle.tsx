import { View } from 'react-native';
import { ensureParagraph } from '@/common/htmlUtils';
import { colors } from '@/common/styles/colors';
import { layoutConstants } from '@/common/styles/layoutConstants';
import { ScalableHtmlStyles, ScalableStyleSheet } from '@/common/styles/ScalableStyleSheet';
import { HtmlRenderer } from '@/kit/html/HtmlRenderer';

interface CardTitleProps {
  /** HTML. */
  title: string;
  /** Of the bar below it. */
  color: string;
  scale?: number;
}

/** The title of a page, over a short coloured bar. */
export const CardTitle = ({ title, color, scale = 1 }: CardTitleProps) => (
  <View testID="card-title">
    <HtmlRenderer html={ensureParagraph(title)} htmlStyles={titleStyles(scale)} scale={scale} />
    <View style={[sheet.get(scale).bar, { backgroundColor: color }]} />
  </View>
);
CardTitle.displayName = 'CardTitle';

const { DEFAULT_CONTENT_MARGIN } = layoutConstants;

const titleStyles = ScalableHtmlStyles({
  p: {
    color: colors.NEUTRAL_XXDARK,
    fontFamily: 'Lato-Bold',
    fontSize: 32,
    letterSpacing: -0.2,
    lineHeight: 38,
    marginHorizontal: DEFAULT_CONTENT_MARGIN,
    marginVertical: 5,
    paddingTop: 40,
  },
});

const sheet = ScalableStyleSheet.create({ bar: { height: 4, marginLeft: DEFAULT_CONTENT_MARGIN, width: 50 } });
