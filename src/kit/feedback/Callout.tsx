import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import type { ReactNode } from 'react';
import { Text, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { useSegmentFont } from '../contexts/SegmentContext';

const looks = {
  error: { background: colors.PALE_RED, icon: colors.MEDIUM_RED },
  info: { background: colors.PALE_BLUE_TWO, icon: colors.BLUE },
  warning: { background: colors.LIGHT_YELLOW, icon: colors.DARKISH_ORANGE },
};

/** A message in a box. Parts of its text may be bold. */
export function Callout({ mode, children }: { mode: keyof typeof looks; children: ReactNode }) {
  const fontFamily = useSegmentFont();
  return (
    <View style={[styles.box, { backgroundColor: looks[mode].background }]}>
      <MaterialCommunityIcons name="information" size={32} color={looks[mode].icon} />
      <Text style={[styles.text, { fontFamily }]}>{children}</Text>
    </View>
  );
}

const styles = styleSheet.create({
  box: { alignItems: 'flex-start', borderRadius: 8, flexDirection: 'row', gap: 12, maxWidth: '100%', padding: 16 },
  text: { color: colors.NEUTRAL_XXDARK, flexShrink: 1, fontSize: 16, lineHeight: 22 },
});
