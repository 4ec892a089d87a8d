import type { ReactNode } from 'react';
import { View } from 'react-native';
import { ensureParagraph, stripHtmlTags } from '@/common/htmlUtils';
import { styleSheet } from '@/common/styles/styleSheet';
import { HtmlRenderer } from '@/kit/html/HtmlRenderer';
import { getItemSecondaryTitlesWithPrefix, getTitlePrefix } from '@/model/chapters/chapterOutlineUtils';
import type { SectionItem } from '@/model/chapters/divisionOutline';
import { type OutlineLayout, railOffset } from './chapterOutlineConstants';
import { ItemSecondaryTitle } from './ItemSecondaryTitle';
import { ItemSideLine } from './ItemSideLine';

const LINE_HEIGHT = 18;

interface ItemTitlesProps {
  item: SectionItem;
  color: string;
  layout: OutlineLayout;
  /** Whether the page is the last of its section. Its line then ends at its last title. */
  isLastItem: boolean;
  isCover?: boolean;
  /** Stands between the page's title and those of its contents. */
  subtitle?: ReactNode;
}

/** The title of a page, and those of its headings, exercises and so on, joined by the line below the page's number. */
export function ItemTitles({ item, color, layout, isLastItem, isCover = false, subtitle }: ItemTitlesProps) {
  const { ITEM_NUMBER_DIAMETER: diameter, ITEM_PADDING } = layout;
  const prefix = getTitlePrefix(item.type);
  const title = `${prefix ? `${prefix}: ` : ''}${item.title || 'Sem título'}`;
  const titles = getItemSecondaryTitlesWithPrefix(item);
  const left = -railOffset(layout);
  // The line reaches down to the next row, which draws the next piece of it.
  const end = isLastItem ? 0 : -ITEM_PADDING - (isCover ? 9 : 0);
  return (
    <View style={styles.titles}>
      <View style={[!titles.length && styles.last, { minHeight: diameter, paddingTop: (diameter - LINE_HEIGHT) / 2 }]}>
        {(titles.length > 0 || !isLastItem) && (
          <ItemSideLine color={color} style={{ bottom: titles.length ? 0 : end, left, top: diameter }} />
        )}
        <HtmlRenderer
          html={ensureParagraph(stripHtmlTags(title))}
          htmlStyles={{ p: { color, fontFamily: 'Lato-Bold', fontSize: 16, lineHeight: LINE_HEIGHT } }}
        />
        {subtitle}
      </View>
      {titles.map((secondary, index) => {
        const isLast = index === titles.length - 1;
        return (
          <ItemSecondaryTitle
            key={secondary.contentId ?? String(index)}
            item={secondary}
            color={color}
            layout={layout}
            isCover={isCover}
            isLast={isLast}
            lineEnd={isLast && isLastItem ? null : isLast ? end : 0}
          />
        );
      })}
    </View>
  );
}

const styles = styleSheet.create({ titles: { flex: 1 }, last: { flexGrow: 1 } });
