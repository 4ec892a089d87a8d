import { View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { ScalableStyleSheet } from '@/common/styles/ScalableStyleSheet';
import type { BoxFrameProps } from './BoxRow';

/** A pale band from edge to edge, without a name. */
export const BandFrame = ({ look, children }: BoxFrameProps) => (
  <View style={sheet.get(look.scale).band}>{children}</View>
);

const sheet = ScalableStyleSheet.create({
  band: { backgroundColor: colors.NEUTRAL_XLIGHT, paddingBottom: 10, paddingTop: 26 },
});
