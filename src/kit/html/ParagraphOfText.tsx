import { getMark } from './getMark';
import type { HtmlLook } from './HtmlBlocks';
import type { Block, Paragraph } from './layOutHtml';
import { ShiftedRun, TextBlock, type TextBlockProps, TextRun } from './textElements';
import { useDoublePress } from './withDoublePress';

interface ParagraphProps extends Pick<TextBlockProps, 'ref' | 'onPress' | 'onLongPress'> {
  paragraph: Paragraph;
  look: HtmlLook;
  /** The style of the whole HTML fragment, if it has only this paragraph: then it needs no view of its own. */
  style?: TextBlockProps['style'][number];
  onDoublePress?(): void;
}

export const isOfText = (block?: Block): block is Paragraph =>
  block?.kind === 'paragraph' && block.inlines.every(({ kind }) => kind === 'text');

/** A paragraph without pictures. The system breaks its lines: a view for each word would make a page much slower. */
export function ParagraphOfText({
  paragraph: { box, text, inlines },
  look: { markColor, numberOfLines, onLinkPress },
  style,
  onPress,
  onDoublePress,
  ...root
}: ParagraphProps) {
  const press = useDoublePress({ onPress, onDoublePress });
  const mark = !!markColor && getMark(markColor);
  const runs = inlines.map((run, index) => {
    if (run.kind !== 'text') return null;
    const { href, isShifted } = run;
    if (!run.style && !href && !isShifted) return run.text;
    const Run = isShifted ? ShiftedRun : TextRun;
    return (
      <Run
        key={String(index)}
        onPress={href ? () => onLinkPress(href) : undefined}
        // A raised or lowered run stands in a box of its own, which the highlight of the text around it does not reach.
        style={isShifted ? [run.style, mark] : run.style}
      >
        {run.text}
      </Run>
    );
  });
  // A single string needs no element, and an empty paragraph is as high as a line.
  const content = runs.length > 1 ? runs : (runs[0] ?? ' ');
  return (
    <TextBlock {...root} numberOfLines={numberOfLines} onPress={onPress && press} style={[box, text, style]}>
      {mark ? <TextRun style={mark}>{content}</TextRun> : content}
    </TextBlock>
  );
}
