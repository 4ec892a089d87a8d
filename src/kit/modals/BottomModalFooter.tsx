import type { ReactNode } from 'react';
import { View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { layoutConstants } from '@/common/styles/layoutConstants';
import { styleSheet } from '@/common/styles/styleSheet';

/** The band of actions under the content of a sheet. */
export const BottomModalFooter = ({ children }: { children: ReactNode }) => (
  <View style={styles.band}>
    <View style={styles.row}>{children}</View>
  </View>
);

const styles = styleSheet.create({
  band: {
    flexDirection: 'row',
    alignItems: 'flex-start',
    justifyContent: 'center',
    backgroundColor: colors.NEUTRAL_XXLIGHT,
    borderTopColor: colors.NEUTRAL_LIGHT,
    borderTopWidth: 1,
  },
  row: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    minHeight: 50,
    maxWidth: layoutConstants.CHAPTER_CONTENT_WIDTH,
    paddingHorizontal: 10,
  },
});
