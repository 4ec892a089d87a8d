import { View } from 'react-native';
import { getColumnWidths } from './getColumnWidths';
import { HtmlPicture } from './HtmlPicture';
import { HtmlTable } from './HtmlTable';
import type { Block } from './layOutHtml';
import { BulletListRender, NumericListRender } from './listRenderers';
import { isOfText, ParagraphOfText } from './ParagraphOfText';
import { ParagraphWithPictures } from './ParagraphWithPictures';

export interface HtmlLook {
  /** The reader's text size: 1 is normal. */
  scale: number;
  /** Of the markers in lists. */
  primaryColor: string;
  /** Behind the words of a highlighted paragraph. */
  markColor?: string;
  /** Of each text: what is longer ends in an ellipsis. */
  numberOfLines?: number;
  onLinkPress(address: string): void;
}

interface HtmlBlocksProps {
  blocks: Block[];
  look: HtmlLook;
}

/** The blocks of an HTML fragment, one below the other. */
export const HtmlBlocks = ({ blocks, look }: HtmlBlocksProps) =>
  blocks.map((block, index) => <HtmlBlock key={String(index)} block={block} look={look} />);

function HtmlBlock({ block, look }: { block: Block; look: HtmlLook }) {
  if (block.kind === 'table') {
    const rows = block.rows.map((cells) =>
      cells.map((cell, column) => <HtmlBlocks key={String(column)} blocks={cell} look={look} />),
    );
    return <HtmlTable rows={rows} leastWidths={getColumnWidths(block.rows)} />;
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
