import type { ComponentType } from 'react';
import { Image, type ImageStyle, Text, type TextStyle, View, type ViewStyle } from 'react-native';
import { ensureParagraph, getPlainText, stripHtmlTags } from '@/common/htmlUtils';
import { styleSheet } from '@/common/styles/styleSheet';
import { HtmlRenderer } from '@/kit/html/HtmlRenderer';
import { type BoxGroup, getBoxName } from '@/model/chapters/contentBoxTypes';
import type { ContentBox } from '@/model/models/ContentBox';
import type { BoxFrameProps } from './BoxRow';
import { shouldShowImage } from './shouldShowImage';

export interface HeaderRecord {
  /** The group in which `getBoxName` looks up the name of the box. */
  group: BoxGroup;
  /** What the name is followed by. "inline" keeps the bold and slanted words of a title. */
  after: 'title' | 'inline title' | 'title or complement' | 'nothing';
  /** Stands under the name. */
  Tag?: ComponentType<{ scale: number }>;
  /** The picture stands before the name. */
  beginsWithPicture?: boolean;
  /** The picture is shown even with large letters, and in miniatures of pages. */
  keepsPicture?: boolean;
}

export interface HeaderStyles {
  header?: ViewStyle;
  /** Around the name and the tag. */
  names?: ViewStyle;
  name?: TextStyle;
  /** Of what follows the name. */
  after?: TextStyle;
  picture?: ImageStyle;
}

function getAddition({ title, nameComplement }: ContentBox, after: HeaderRecord['after']) {
  if (after === 'nothing') return '';
  if (title) return `: ${getPlainText(title)}`;
  return nameComplement && after === 'title or complement' ? ` com ${getPlainText(nameComplement)}` : '';
}

type FrameHeaderProps = Pick<BoxFrameProps, 'type' | 'picture' | 'box' | 'look'> & {
  record: HeaderRecord;
  styles: HeaderStyles;
};

/** The name of a box, the box's own title, and a picture where there is room. For pages of the newer layout. */
export function FrameHeader({ type, picture, box, look: { scale }, record, styles }: FrameHeaderProps) {
  const { group, after, Tag, beginsWithPicture, keepsPicture } = record;
  const name = getBoxName(type, group);
  const addition = getAddition(box, after);
  const image = !!picture && (keepsPicture || shouldShowImage(scale)) && (
    <Image source={picture} accessibilityLabel="" style={styles.picture} />
  );
  return (
    <View style={[fixed.row, styles.header]}>
      {beginsWithPicture && image}
      <View accessible accessibilityRole="header" style={[fixed.names, styles.names]}>
        {after === 'inline title' && box.title ? (
          <HtmlRenderer
            html={ensureParagraph(`<strong>${name}:</strong> ${stripHtmlTags(box.title)}`)}
            htmlStyles={{ p: { ...styles.name, ...styles.after } }}
            scale={scale}
          />
        ) : (
          <Text style={styles.name}>
            {name}
            {!!addition && <Text style={styles.after}>{addition}</Text>}
          </Text>
        )}
        {Tag && <Tag scale={scale} />}
      </View>
      {!beginsWithPicture && image}
    </View>
  );
}

const fixed = styleSheet.create({
  row: { alignItems: 'center', flexDirection: 'row' },
  names: { flex: 1 },
});
