import { View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { ScalableStyleSheet } from '@/common/styles/ScalableStyleSheet';
import { getBoxName } from '@/model/chapters/contentBoxTypes';
import type { BoxFrameProps } from './BoxRow';
import { FloatIconHeader } from './FloatIconHeader';

/** Something to read, to hear or to watch. */
export const RecommendationFrame = ({ type, Glyph, look: { scale }, children }: BoxFrameProps) => (
  <View style={sheet.get(scale).frame}>
    <FloatIconHeader
      boxName={getBoxName(type, 'smallBoxes')}
      getIcon={(style) => Glyph && <Glyph style={style} />}
      scale={scale}
    />
    {children}
  </View>
);

const sheet = ScalableStyleSheet.create({
  frame: { borderBottomColor: colors.NEUTRAL_LIGHT, borderBottomWidth: 2, marginHorizontal: 14 },
});
