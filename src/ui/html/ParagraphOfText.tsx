import { getMark } from './getMark';
import type { HtmlLook } from './HtmlBlocks';
import type { Block, Paragraph, TextRun as Run } from './layOutHtml';
import { ShiftedRun, TextBlock, type TextBlockProps, TextRun } from './textElements';
import { withDoublePress } from './withDoublePress';

const DoublePressableText = withDoublePress(TextBlock);

interface ParagraphProps {
  paragraph: Paragraph;
  look: HtmlLook;
  /** Of a paragraph that stands alone: without a view around it, a page has hundreds less. */
  root?: Pick<TextBlockProps, 'ref' | 'onPress' | 'onLongPress'> & {
    style?: TextBlockProps['style'][number];
    onDoublePress?(): void;
  };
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
  // A single string needs no element, and an empty paragraph is as high as a line.
  const content = runs.length > 1 ? runs : (runs[0] ?? ' ');
  const Paragraph = root?.onPress ? DoublePressableText : TextBlock;
  return (
    <Paragraph {...root} style={[box, text, root?.style]}>
      {look.markColor ? <TextRun style={getMark(look.markColor)}>{content}</TextRun> : content}
    </Paragraph>
  );
}

function StyledRun({ run: { text, style, href, isShifted }, look }: { run: Run; look: HtmlLook }) {
  const Element = isShifted ? ShiftedRun : TextRun;
  return (
    <Element
      onPress={href ? () => look.onLinkPress(href) : undefined}
      // A box has no share in what lies behind the text around it.
      style={[style, isShifted && !!look.markColor && getMark(look.markColor)]}
    >
      {text}
    </Element>
  );
}
