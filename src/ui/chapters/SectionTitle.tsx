import type { ReactNode } from 'react';
import { type StyleProp, Text, type TextStyle, View, type ViewStyle } from 'react-native';
import { ensureParagraph } from '@/common/htmlUtils';
import { colors } from '@/common/styles/colors';
import { isChromebook } from '@/common/styles/screenUtils';
import { styleSheet } from '@/common/styles/styleSheet';
import { HtmlRenderer } from '@/kit/html/HtmlRenderer';

interface SectionTitleProps {
  /** HTML. The pages before the first section have none. */
  title?: string | null;
  headingText?: string;
  style?: StyleProp<ViewStyle>;
  titleStyle?: TextStyle;
}

/** The title of a section of the chapter, for instance of a learning objective. */
export const SectionTitle = ({ title, headingText, style, titleStyle }: SectionTitleProps) => (
  <View style={style}>
    <SectionHeading text={headingText} />
    {!!title && <HtmlRenderer html={ensureParagraph(title)} htmlStyles={{ p: { ...styles.title, ...titleStyle } }} />}
  </View>
);

/** Chromebooks keep this row even if it is empty: a title without a heading then stands as low as the others. */
export const SectionHeading = ({ text, children }: { text?: string; children?: ReactNode }) =>
  (!!text || isChromebook()) && (
    <View style={styles.heading}>
      {children}
      {!!text && <Text style={styles.headingText}>{text}</Text>}
    </View>
  );

const styles = styleSheet.create({
  title: {
    color: colors.NEUTRAL_XXDARK,
    fontFamily: 'Lato-Bold',
    fontSize: 18,
    lineHeight: 22,
    marginBottom: 0,
    marginTop: 0,
  },
  heading: { alignItems: 'center', flexDirection: 'row', minHeight: 30, width: '100%' },
  headingText: {
    color: colors.NEUTRAL_XDARK,
    flexShrink: 1,
    fontFamily: 'Lato-Bold',
    fontSize: 12,
    textTransform: 'uppercase',
  },
});
