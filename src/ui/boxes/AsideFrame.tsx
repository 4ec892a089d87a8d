import { View, type ViewStyle } from 'react-native';
import { colors } from '@/common/styles/colors';
import { getBoxName } from '@/model/chapters/contentBoxTypes';
import { BoxHeader } from './BoxHeader';
import type { BoxFrameProps } from './BoxRow';
import { createBoxStyles } from './createBoxStyles';

export const AsideHeader = ({ type, Glyph, look }: Omit<BoxFrameProps, 'children'>) => (
  <BoxHeader
    boxName={getBoxName(type, 'smallBoxes')}
    getIcon={(style) => Glyph && <Glyph style={style} color={look.primaryColor} />}
    scale={look.scale}
  />
);

/** A short text that adds to the main one, with a line below it. */
const createAside = (getStyles: (scale: number) => { frame: ViewStyle }) => (props: BoxFrameProps) => (
  <View style={getStyles(props.look.scale).frame}>
    <AsideHeader {...props} />
    {props.children}
  </View>
);

export const AsideFrame = createAside(
  createBoxStyles(({ grow }) => ({
    frame: { borderBottomColor: colors.NEUTRAL_LIGHT, borderBottomWidth: grow(2), marginHorizontal: grow(14) },
  })),
);

export const ConnectionsFrame = createAside(
  createBoxStyles(({ grow }) => ({
    frame: {
      borderBottomColor: colors.NEUTRAL_DARK,
      borderBottomWidth: grow(2),
      marginHorizontal: grow(14),
      paddingBottom: grow(20),
    },
  })),
);
