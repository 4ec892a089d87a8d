import type { ReactNode, RefObject } from 'react';
import { View, type ViewInstance } from 'react-native';
import { colors } from '@/common/styles/colors';
import { layoutConstants } from '@/common/styles/layoutConstants';
import { styleSheet } from '@/common/styles/styleSheet';

interface PageColumnsProps {
  ref: RefObject<ViewInstance | null>;
  /** There is room beside the text. Otherwise it stands alone. */
  isWide: boolean;
  /** The chapter's outline lies over the left margin. */
  hasOutline: boolean;
  /** The dark header of the first box goes on to both edges of the window. */
  hasBand: boolean;
  notes: ReactNode;
  children: ReactNode;
}

/** The text of a page between its two margins. It stays mounted when the window grows or shrinks. */
export function PageColumns({ ref, isWide, hasOutline, hasBand, notes, children }: PageColumnsProps) {
  const band = hasBand && <View style={styles.band} />;
  return (
    <View ref={ref} collapsable={false} style={styles.columns}>
      {isWide && <View style={hasOutline ? styles.outline : styles.side}>{band}</View>}
      {children}
      {isWide && !!notes && (
        <View style={styles.side}>
          {band}
          {notes}
        </View>
      )}
    </View>
  );
}

const { SIDE_MENU_WIDTH, SIDE_NOTE_MIN_WIDTH } = layoutConstants;
const bandHeight = 229;

const styles = styleSheet.create({
  columns: { flexDirection: 'row', justifyContent: 'center' },
  outline: { width: SIDE_MENU_WIDTH },
  side: { flex: 1, minWidth: SIDE_NOTE_MIN_WIDTH },
  band: { backgroundColor: colors.BACKGROUND_DARK_PURPLE, height: bandHeight, marginBottom: -bandHeight },
});
