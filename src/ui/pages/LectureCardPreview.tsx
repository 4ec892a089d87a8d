/*
 * Draws a reduced page from its first few cells, without touches, notes or scrolling of its own.
 * Restricted boxes go first, then `takeCells` cuts the rest to the limit, and `BoxRenderer` draws
 * what is left in the "preview" mode of `ContentModeContext`. The component is memoized, so
 * parents should pass the same card and the same restriction functions again to spare a redraw.
 */
import { memo, useMemo } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import { colors } from '@/common/styles/colors';
import { ScalableStyleSheet } from '@/common/styles/ScalableStyleSheet';
import { generateCardTitle } from '@/model/chapters/cardNames';
import type { ContentRestrictions } from '@/model/chapters/contentRestrictions';
import { ContentBox } from '@/model/models/ContentBox';
import type { ContentCard } from '@/model/models/ContentCard';
import { ContentModeContext } from '../cells/ContentModeContext';
import { BoxRenderer } from './BoxRenderer';
import { CardTitle } from './CardTitle';

interface LectureCardPreviewProps {
  card: ContentCard;
  /** Of all its boxes together. */
  maxCells?: number;
  scale: number;
  primaryColor?: string;
  secondaryColor?: string;
  shouldRestrictBox: ContentRestrictions['box'];
  shouldRestrictCell: ContentRestrictions['cell'];
  style?: StyleProp<ViewStyle>;
}

/** The small picture of a page. It shows only the first cells. */
export const LectureCardPreview = memo(function LectureCardPreview({
  card,
  maxCells = 5,
  scale,
  primaryColor = colors.NEUTRAL_XXDARK,
  secondaryColor = primaryColor,
  shouldRestrictBox,
  shouldRestrictCell,
  style,
}: LectureCardPreviewProps) {
  // Filters before cutting, so that hidden boxes don't use up the limit. Cells that
  // `shouldRestrictCell` rejects still count, since that function is only handed on to
  // `BoxRenderer`.
  const boxes = useMemo(
    () =>
      takeCells(
        card.boxes.filter((box) => !shouldRestrictBox(box)),
        maxCells,
      ),
    [card, maxCells, shouldRestrictBox],
  );
  const look = useMemo(() => ({ scale, primaryColor, secondaryColor }), [scale, primaryColor, secondaryColor]);
  // Looks at the first box that is left, if there is one. With a special header on top, none of
  // the boxes gets the top margin.
  const hasSpecialHeader = !!boxes[0]?.boxHasSpecialHeader();
  const title = generateCardTitle(card);
  return (
    <View style={style}>
      {!!title && <CardTitle title={title} color={secondaryColor} scale={scale} />}
      <ContentModeContext value="preview">
        {boxes.map((box, index) => (
          <BoxRenderer
            key={String(index)}
            box={box}
            look={look}
            shouldRestrictCell={shouldRestrictCell}
            style={!hasSpecialHeader && sheet.get(scale).box}
          />
        ))}
      </ContentModeContext>
    </View>
  );
});
LectureCardPreview.displayName = 'LectureCardPreview';

/** The boxes of a page with its first `maxCells` cells. All other cells and boxes are left out. */
export function takeCells(boxes: readonly ContentBox[], maxCells: number): ContentBox[] {
  // How many cells may still be taken. With a limit of 5 and boxes of 3, 4 and 2 cells, the first
  // keeps 3, the second keeps 2, and the third gets an empty slice and is dropped. A box without
  // cells is dropped too. The limit must not be negative, as `slice` would then count from the
  // end.
  let left = maxCells;
  return boxes.flatMap((box) => {
    const cells = box.cells.slice(0, left);
    left -= cells.length;
    return cells.length > 0 ? ContentBox.load({ ...box, cells }) : [];
  });
}

const sheet = ScalableStyleSheet.create({ box: { marginTop: 30 } });
