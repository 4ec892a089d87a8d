import { View } from 'react-native';
import { colors } from '@/common/styles/colors';
import type { CellProps } from '../cells/CellLook';
import { HtmlHeader } from '../cells/headerCells';
import type { BoxFrameProps } from './BoxRow';
import { createBoxStyles } from './createBoxStyles';

/** The large heading of a section, over a short bar. */
export const SectionTitleFrame = ({ look, children }: BoxFrameProps) => (
  <>
    {children}
    <View style={[getStyles(look.scale).bar, { backgroundColor: look.secondaryColor }]} />
  </>
);

/** A heading of the first level, which no other kind of box draws. */
export const SectionTitle = ({ cell, look }: CellProps<'H1HeaderCell'>) => (
  <HtmlHeader
    content={cell.content}
    look={look}
    color={colors.NEUTRAL_XXDARK}
    htmlStyles={{ p: getStyles(look.scale).title }}
  />
);

const getStyles = createBoxStyles(({ grow, growSome }) => ({
  title: {
    fontFamily: 'Lato-Black',
    fontSize: growSome(32),
    letterSpacing: -0.2,
    lineHeight: growSome(34),
    marginBottom: grow(5),
    marginTop: grow(5),
  },
  bar: { height: grow(4), marginLeft: grow(14), width: grow(50) },
}));
