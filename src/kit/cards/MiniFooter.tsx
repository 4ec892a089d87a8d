import { memo, type ReactNode } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { useIsBigScreen } from '../contexts/OrientationContext';

type MiniFooterProps = { containerStyle?: StyleProp<ViewStyle>; children?: ReactNode };

/** A thin strip at the bottom of a card. */
export const MiniFooter = memo(function MiniFooter({ containerStyle, children }: MiniFooterProps) {
  const radius = useIsBigScreen() ? 6 : 4;
  const corners = { borderBottomLeftRadius: radius, borderBottomRightRadius: radius };
  return <View style={[styles.strip, corners, containerStyle]}>{children}</View>;
});

const styles = styleSheet.create({
  strip: {
    alignItems: 'center',
    backgroundColor: colors.NEUTRAL_LIGHTEST,
    borderTopColor: colors.NEUTRAL_LIGHT,
    borderTopWidth: 1,
    flexDirection: 'row',
    justifyContent: 'flex-end',
    minHeight: 50,
  },
});
