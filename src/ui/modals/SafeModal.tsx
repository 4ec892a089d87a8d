import type { ReactNode } from 'react';
import { Modal, type ModalProps } from 'react-native';
import { isChromebook } from '@/common/styles/screenUtils';
import { styleSheet } from '@/common/styles/styleSheet';
import * as orientation from '@/platform/orientation';
import { SafeAreaView } from '../layout/SafeAreaView';

type SafeModalProps = ModalProps & {
  /** Lies over the whole window, under the content. */
  overlay?: ReactNode;
};

const turns = {
  any: ['portrait', 'portrait-upside-down', 'landscape'],
  portrait: ['portrait'],
  landscape: ['landscape'],
} as const;

/** The toolkit's modal, with its content kept clear of notches and system bars. It turns as the screen below it. */
export const SafeModal = ({
  animationType,
  supportedOrientations = [...turns[orientation.getAllowed()]],
  overlay,
  children,
  ...props
}: SafeModalProps) => (
  <Modal
    navigationBarTranslucent
    statusBarTranslucent
    {...props}
    animationType={isChromebook() ? 'fade' : animationType}
    supportedOrientations={supportedOrientations}
  >
    {overlay}
    <SafeAreaView pointerEvents="box-none" style={styles.filled}>
      {children}
    </SafeAreaView>
  </Modal>
);

const styles = styleSheet.create({ filled: { flex: 1 } });
