import { Image, Text, View } from 'react-native';
import { getPlainText } from '@/common/htmlUtils';
import { colors } from '@/common/styles/colors';
import { dropShadow } from '@/common/styles/dropShadow';
import { ScalableHtmlStyles } from '@/common/styles/ScalableStyleSheet';
import { SpecialBulletListRender } from '@/kit/html/listRenderers';
import type { CellProps, CellTable } from '../cells/CellLook';
import { ExternalLinkCell } from '../cells/ExternalLinkCell';
import { drawListItems } from '../cells/listCells';
import { ImageCell } from '../cells/mediaCells';
import { QuoteCell } from '../cells/QuoteCell';
import { getSideMargin } from '../cells/sideMargin';
import { BaseTextCell, TextCell } from '../cells/textCells';
import { createBoxStyles } from './createBoxStyles';

/** The address asks the school's server to cut the picture to the face. */
function RoundPortrait({ cell, look: { scale } }: CellProps<'ImageCell'>) {
  const size = Math.floor(220 * scale);
  const uri = cell.uri?.replace('/upload/', `/upload/c_crop,g_face,r_${size},w_${size},h_${size}/`);
  if (!uri) return null;
  const styles = getStyles(scale);
  return (
    <View style={styles.portrait}>
      <Image source={{ uri }} resizeMode="contain" style={styles.square} />
    </View>
  );
}

function NameOfPerson({ cell, look }: CellProps<'TitleCell'>) {
  const styles = getStyles(look.scale);
  return (
    <View style={styles.title}>
      <Text accessibilityRole="header" style={styles.name}>
        {getPlainText(cell.content)}
      </Text>
      <View style={[styles.bar, { backgroundColor: look.secondaryColor }]} />
    </View>
  );
}
export const profileCells: CellTable = { ImageCell: RoundPortrait, TitleCell: NameOfPerson };

const InsetPicture = ({ cell, look }: CellProps<'ImageCell'>) => (
  <View style={getSideMargin(look)}>
    <ImageCell cell={cell} look={look} />
  </View>
);
export const badgeCells: CellTable = { ImageCell: InsetPicture };

const bandMargin = { sideMargin: 16 };
export const bandCells: CellTable = {
  BaseTextCell: ({ cell, look }) => <BaseTextCell cell={cell} look={{ ...look, ...bandMargin }} />,
  ExternalLinkCell: ({ cell, look }) => <ExternalLinkCell cell={cell} look={{ ...look, ...bandMargin }} />,
  ImageCell: ({ cell, look }) => <InsetPicture cell={cell} look={{ ...look, ...bandMargin }} />,
  QuoteCell: ({ cell, look }) => <QuoteCell cell={cell} look={{ ...look, ...bandMargin }} />,
};

/** A cover or a poster on a pale ground, its mat. A press on the picture opens nothing. */
export const recommendationCells: CellTable = {
  ImageCell: ({ cell, look }) => (
    <View style={getStyles(look.scale).mat}>
      <View style={getStyles(look.scale).raised}>
        <ImageCell cell={cell} look={look} expandable={false} />
      </View>
    </View>
  ),
};

const summaryListStyles = ScalableHtmlStyles({
  p: {
    color: colors.NEUTRAL_XXDARK,
    fontFamily: 'Lato-Regular',
    fontSize: 16,
    letterSpacing: -0.2,
    lineHeight: 24,
    marginBottom: 0,
    marginTop: 0,
    textAlign: 'center' as const,
  },
});
export const summaryCells: CellTable = {
  BulletListCell: ({ cell, look }) => (
    <View style={getSideMargin(look)}>
      <SpecialBulletListRender
        items={drawListItems(cell.items, { ...look, listStyles: summaryListStyles(look.scale) })}
        primaryColor={look.primaryColor}
        scale={look.scale}
      />
    </View>
  ),
  TextCell: ({ cell, look }) => (
    <View style={[getStyles(look.scale).framed, { borderColor: look.secondaryColor }]}>
      <TextCell cell={cell} look={{ ...look, sideMargin: 0 }} />
    </View>
  ),
};

const getStyles = createBoxStyles(({ grow, growSome, isBig }) => ({
  portrait: { alignSelf: 'center', maxWidth: '100%', width: grow(220) },
  // In a view of its own: phones would take the height from the width that `maxWidth` cuts.
  square: { aspectRatio: 1, width: '100%' },
  title: { marginHorizontal: grow(14) },
  name: {
    color: colors.NEUTRAL_XXDARK,
    fontFamily: 'Lato-Black',
    fontSize: growSome(32),
    letterSpacing: -0.2,
    lineHeight: growSome(34),
    marginBottom: grow(10),
    marginTop: grow(5),
  },
  bar: { height: grow(4), width: grow(50) },
  // On phones the mat doesn't grow with the letters: the picture needs the room.
  mat: { backgroundColor: colors.NEUTRAL_XLIGHT, padding: isBig ? grow(54) : 54 },
  raised: dropShadow({ height: 0, opacity: 0.32, radius: 3 }),
  framed: { borderRadius: grow(2), borderWidth: 1, marginHorizontal: grow(14), padding: grow(5) },
}));
