import { View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { HtmlRenderer } from '@/kit/html/HtmlRenderer';
import { Hashtag } from '../../highlights/Hashtag';
import { type TooltipText, tooltipTags } from './tooltipTags';

/** The tags of a box, what it is for, and how to use it in class. */
export const TooltipContent = ({ text: { tags, main, usage, fineprint } }: { text: TooltipText }) => (
  <View>
    <View style={styles.tags}>
      {tags.map((tag) => (
        <Hashtag key={tag} readOnly label={tag} hashtagContainerStyle={{ backgroundColor: tooltipTags[tag] }} />
      ))}
    </View>
    <Paragraph html={main} />
    {usage && <Paragraph html="<b>Dica de uso:</b>" />}
    {usage?.map((part) =>
      [part].flat().map((line) => <Paragraph key={line} html={line} style={part === line ? 'paragraph' : 'line'} />),
    )}
    {fineprint && <Paragraph html={fineprint} style="fineprint" />}
  </View>
);

const Paragraph = ({ html, style = 'paragraph' }: { html: string; style?: keyof typeof letters }) => (
  <HtmlRenderer html={`<p>${html}</p>`} htmlStyles={{ p: letters[style] }} useNativeRenderer={false} />
);

const paragraph = { color: colors.NEUTRAL_XXDARK, fontFamily: 'Lato-Regular', fontSize: 15, marginBottom: 8 };
const letters = {
  paragraph,
  line: { ...paragraph, marginBottom: 2 },
  fineprint: {
    color: colors.NEUTRAL_XDARK,
    fontFamily: 'Lato-Regular',
    fontSize: 13,
    lineHeight: 14,
    marginTop: 16,
    textAlign: 'right' as const,
  },
};

const styles = styleSheet.create({ tags: { flexDirection: 'row', flexWrap: 'wrap', marginBottom: 8 } });
