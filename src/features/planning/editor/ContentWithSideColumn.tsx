import type { ReactNode } from 'react';
import { View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { layoutConstants } from '@/common/styles/layoutConstants';
import { styleSheet } from '@/common/styles/styleSheet';

interface ContentWithSideColumnProps {
  MainContent: ReactNode;
  SideContent: ReactNode;
}

/** The background of each column reaches the edge of the screen. */
export const ContentWithSideColumn = ({ MainContent, SideContent }: ContentWithSideColumnProps) => (
  <View style={styles.row}>
    <View style={styles.filler} />
    <View style={styles.block}>
      <View style={styles.main}>{MainContent}</View>
      <View style={[styles.side, styles.grey]}>{SideContent}</View>
    </View>
    <View style={[styles.filler, styles.grey]} />
  </View>
);

const styles = styleSheet.create({
  row: { flex: 1, flexDirection: 'row' },
  filler: { flex: 1 },
  block: { flexBasis: layoutConstants.NEW_NAVIGATION_MAX_WIDTH, flexDirection: 'row', flexShrink: 1 },
  main: { borderRightColor: colors.NEUTRAL_LIGHT, borderRightWidth: 1, flex: 1, paddingHorizontal: 32 },
  side: { flex: 1, maxWidth: layoutConstants.SIDE_COLUMN_MAX_WIDTH, padding: 32 },
  grey: { backgroundColor: colors.NEUTRAL_XXLIGHT },
});
