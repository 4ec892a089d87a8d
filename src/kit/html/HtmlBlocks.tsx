import { StyleSheet, View } from 'react-native';
import { HtmlPicture } from './HtmlPicture';
import type { Block } from './layOutHtml';
import { BulletListRender, NumericListRender } from './listRenderers';
import { isOfText, ParagraphOfText } from './ParagraphOfText';
import { ParagraphWithPictures } from './ParagraphWithPictures';

export interface HtmlLook {
  /** The reader's letters. */
  scale: number;
  /** Of the markers in lists. */
  primaryColor: string;
  /** Behind the words of a marked paragraph. */
  markColor?: string;
  onLinkPress(address: string): void;
}

interface HtmlBlocksProps {
  blocks: Block[];
  look: HtmlLook;
}

/** The blocks of a fragment, one below the other. */
export const HtmlBlocks = ({ blocks, look }: HtmlBlocksProps) =>
  blocks.map((block, index) => <HtmlBlock key={String(index)} block={block} look={look} />);

function HtmlBlock({ block, look }: { block: Block; look: HtmlLook }) {
  if (block.kind === 'table') {
    return block.rows.map((cells, row) => (
      <View key={String(row)} style={styles.row}>
        {cells.map((cell, column) => (
          <View key={String(column)} style={styles.cell}>
            <HtmlBlocks blocks={cell} look={look} />
          </View>
        ))}
      </View>
    ));
  }
  if (block.kind === 'list') {
    const items = block.items.map((item, index) => <HtmlBlocks key={String(index)} blocks={item} look={look} />);
    const List = block.isNumbered ? NumericListRender : BulletListRender;
    return <List items={items} scale={look.scale} primaryColor={look.primaryColor} style={block.box} />;
  }
  if (block.kind === 'picture') {
    return (
      <View style={block.box}>
        <HtmlPicture scale={look.scale} attributes={block.attributes} tintColor={block.tintColor} />
      </View>
    );
  }
  return isOfText(block) ? (
    <ParagraphOfText paragraph={block} look={look} />
  ) : (
    <ParagraphWithPictures paragraph={block} look={look} />
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 8 },
  cell: { flex: 1 },
});
