import type { ComponentProps } from 'react';
import { Text, View } from 'react-native';
import { styleSheet } from '@/common/styles/styleSheet';
import { TouchableText } from '../touch/TouchableText';
import { getMark } from './getMark';
import type { HtmlLook } from './HtmlBlocks';
import type { Block, Paragraph, TextRun } from './layOutHtml';
import { withDoublePress } from './withDoublePress';

const DoublePressableText = withDoublePress(TouchableText);

interface ParagraphProps {
  paragraph: Paragraph;
  look: HtmlLook;
  /** Of a paragraph that stands alone: without a view around it, a page has hundreds less. */
  root?: Pick<
    ComponentProps<typeof DoublePressableText>,
    'ref' | 'style' | 'onPress' | 'onDoublePress' | 'onLongPress'
  >;
}

export const isOfText = (block?: Block): block is Paragraph =>
  block?.kind === 'paragraph' && block.inlines.every(({ kind }) => kind === 'text');

/** One run of text, which the system wraps: with its words in boxes, a page would take many times as long. */
export function ParagraphOfText({ paragraph: { box, text, inlines }, look, root }: ParagraphProps) {
  const runs = inlines.map((run, index) =>
    run.kind !== 'text' ? null : run.style || run.href || run.isShifted ? (
      <StyledRun key={String(index)} run={run} look={look} />
    ) : (
      run.text
    ),
  );
  const Paragraph = root?.onPress ? DoublePressableText : Text;
  return (
    <Paragraph {...root} style={[box, text, root?.style]}>
      {!runs.length && ' '}
      {look.markColor ? <Text style={getMark(look.markColor)}>{runs}</Text> : runs}
    </Paragraph>
  );
}

function StyledRun({ run: { text, style, href, isShifted }, look }: { run: TextRun; look: HtmlLook }) {
  const press = href ? { onPress: () => look.onLinkPress(href), accessibilityRole: 'link' as const } : null;
  if (!isShifted) {
    return (
      <Text {...press} style={style}>
        {text}
      </Text>
    );
  }
  return (
    <View style={styles.shifted}>
      <Text {...press} style={[style, !!look.markColor && getMark(look.markColor)]}>
        {text}
      </Text>
    </View>
  );
}

// As an inline box does on phones: in the browser, which alone knows this, its text would stand on the line instead.
const standingOnLine: object = { contain: 'layout' };

const styles = styleSheet.create({
  shifted: { alignItems: 'flex-start', flexDirection: 'row', ...standingOnLine },
});
