/*
 * Draws a paragraph as a row of boxes that wraps. `getUnits` cuts the text runs into words, keeps
 * the pictures whole and collects pieces that touch into units. The component then places a unit
 * of one piece directly in the row and wraps a longer one in a row of its own, so that lines break
 * only between units.
 */
import type { ReactNode } from 'react';
import { Text, View, type ViewStyle } from 'react-native';
import { styleSheet } from '@/common/styles/styleSheet';
import { getMark } from './getMark';
import type { HtmlLook } from './HtmlBlocks';
import { HtmlPicture } from './HtmlPicture';
import type { Paragraph } from './layOutHtml';

/**
 * Text alignment doesn't move boxes in a row, so it is translated here. Other values find no entry
 * and leave the boxes at the start.
 */
const sides: Partial<Record<string, ViewStyle['justifyContent']>> = { center: 'center', right: 'flex-end' };

/** Words and pictures in boxes that wrap: in a run of text, a high picture would cover the line above. */
export function ParagraphWithPictures({ paragraph, look }: { paragraph: Paragraph; look: HtmlLook }) {
  const { box, text } = paragraph;
  return (
    <View style={[styles.paragraph, box, { justifyContent: sides[text.textAlign ?? ''] }]}>
      {getUnits(paragraph, look).map((unit, index) =>
        unit.length === 1 ? (
          unit
        ) : (
          <View key={String(index)} style={styles.unit}>
            {unit}
          </View>
        ),
      )}
    </View>
  );
}

/** Groups what stands together without a space, such as a bold word and its comma: no line may end between them. */
function getUnits({ text, inlines }: Paragraph, look: HtmlLook): ReactNode[][] {
  const units: ReactNode[][] = [];
  // Whether the last unit may still grow. It outlives each run, so bold "word" followed by ",
  // next" gives the units "word" + ", " and "next".
  let isOpen = false;
  const add = (piece: ReactNode, joinsBefore: boolean, joinsAfter: boolean) => {
    const last = units.at(-1);
    if (last && isOpen && joinsBefore) last.push(piece);
    else units.push([piece]);
    isOpen = joinsAfter;
  };

  inlines.forEach((inline, index) => {
    if (inline.kind === 'picture') {
      const { attributes, tintColor } = inline;
      const picture = (
        <HtmlPicture key={String(index)} scale={look.scale} attributes={attributes} tintColor={tintColor} />
      );
      add(picture, true, true);
      return;
    }
    const { href, style: own } = inline;
    const style = [text, own, !!look.markColor && getMark(look.markColor)];
    // Spaces stay at the end of their word, and each line break is a piece of its own: "a b\nc"
    // gives "a ", "b", "\n", "c". An empty run gives none.
    const words = inline.text.match(/\n|[^ \n]+ *| +/g) ?? [];
    words.forEach((word, at) => {
      const key = `${index}.${at}`;
      if (word === '\n') {
        // As wide as the paragraph, so what follows starts on a new line.
        add(<View key={key} style={styles.row} />, false, false);
        return;
      }
      const press = href ? { onPress: () => look.onLinkPress(href), accessibilityRole: 'link' as const } : null;
      const piece = (
        <Text key={key} {...press} style={style}>
          {word}
        </Text>
      );
      add(piece, !/^[ /]/.test(word), !/[ /]$/.test(word));
    });
  });
  return units;
}

const styles = styleSheet.create({
  paragraph: { alignItems: 'center', flexDirection: 'row', flexWrap: 'wrap' },
  unit: { alignItems: 'center', flexDirection: 'row', flexShrink: 1, maxWidth: '100%' },
  row: { width: '100%' },
});
