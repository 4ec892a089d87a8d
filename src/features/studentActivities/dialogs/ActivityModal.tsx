import type { ReactNode } from 'react';
import { Text, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { BottomModal } from '@/kit/modals/BottomModal';

/** What each dialog hands on to its `BottomModal`. */
export interface SheetProps {
  visible: boolean;
  onHide?(): void;
}

interface ActivityModalProps extends SheetProps {
  title: string;
  closeModal(): void;
  children?: ReactNode;
}

/** A sheet with a title, about beginning, leaving or handing in an activity. */
export const ActivityModal = ({ title, closeModal, children, ...sheet }: ActivityModalProps) => (
  <BottomModal {...sheet} onDismissRequest={closeModal}>
    <View style={styles.content}>
      {!!title && (
        <Text accessibilityRole="header" style={styles.title}>
          {title}
        </Text>
      )}
      {children}
    </View>
  </BottomModal>
);

const styles = styleSheet.create({
  content: { alignItems: 'center', gap: 16, paddingHorizontal: 16, paddingVertical: 24 },
  title: { color: colors.NEUTRAL_DARKEST, fontFamily: 'Lato-Bold', fontSize: 18, maxWidth: 360, textAlign: 'center' },
});
