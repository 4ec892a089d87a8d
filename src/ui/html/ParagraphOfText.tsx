import { Text, View } from 'react-native';
import { styleSheet } from '@/common/styles/styleSheet';
import { getMark } from './getMark';
import type { HtmlLook } from './HtmlBlocks';
import type { Paragraph, TextRun } from './layOutHtml';

interface ParagraphProps {
  paragraph: Paragraph;
  look: HtmlLook;
}

/** One run of text, which the system wraps: with its words in boxes, a page would take many times as long. */
export function ParagraphOfText({ paragraph: { box, text, inlines }, look }: ParagraphProps) {
  const runs = inlines.map((run, index) =>
    run.kind !== 'text' ? null : run.style || run.href || run.isShifted ? (
      <StyledRun key={String(index)} run={run} look={look} />
    ) : (
      run.text
    ),
  );
  return (
    <Text style={[box, text]}>
      {!runs.length && ' '}
      {look.markColor ? <Text style={getMark(look.markColor)}>{runs}</Text> : runs}
    </Text>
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
