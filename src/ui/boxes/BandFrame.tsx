import { View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { ScalableStyleSheet } from '@/common/styles/ScalableStyleSheet';
import type { BoxFrameProps } from './BoxRow';

/** Draws a box as a pale band from edge to edge, without its name. */
export const BandFrame = ({ look, children }: BoxFrameProps) => (
  <View style={sheet.get(look.scale).band}>{children}</View>
);

const sheet = ScalableStyleSheet.create({
  band: { backgroundColor: colors.NEUTRAL_XLIGHT, paddingBottom: 10, paddingTop: 26 },
});
