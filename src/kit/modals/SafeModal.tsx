import { type ReactNode, useEffect, useEffectEvent, useState } from 'react';
import { Modal, type ModalProps } from 'react-native';
import { eventBus } from '@/common/eventBus';
import { isChromebook } from '@/common/styles/screenUtils';
import { styleSheet } from '@/common/styles/styleSheet';
import * as orientation from '@/platform/orientation';
import { DialogContext } from '../contexts/DialogContext';
import { SafeAreaView } from '../layout/SafeAreaView';
import { useDialog } from './useDialog';
import { createGround, GroundContext, useTurnToShow } from './useTurnToShow';

type SafeModalProps = Omit<ModalProps, 'supportedOrientations' | 'onRequestClose'> & {
  /** By Android's back button, or the gesture of VoiceOver that stands for it. */
  onRequestClose?: () => void;
  /** Lies over the whole window, under the content. */
  overlay?: ReactNode;
  /** Still visible, but on its way out. */
  isLeaving?: boolean;
};

const turns = {
  any: ['portrait', 'portrait-upside-down', 'landscape'],
  portrait: ['portrait'],
  landscape: ['landscape'],
} as const;

/** Phones keep a touch in the modal. Browsers would press the card around it as well, unless they are told. */
const keepsClicks = { onClick: (event: { stopPropagation(): void }) => event.stopPropagation() };

/** The toolkit's modal, with its content kept clear of notches and system bars. It turns as the screen below it. */
export function SafeModal({
  animationType,
  overlay,
  visible,
  isLeaving = false,
  onShow,
  onDismiss,
  children,
  ...props
}: SafeModalProps) {
  // Screens hold many that nobody opens, and draw them again with themselves.
  const [isUsed, setUsed] = useState(visible);
  if (visible && !isUsed) setUsed(true);
  const { isShown, leave } = useTurnToShow(visible);
  const [ground] = useState(createGround);
  const dialog = useDialog(isShown && !isLeaving);
  const close = useEffectEvent(() => props.onRequestClose?.());
  useEffect(() => (isShown ? eventBus.subscribe('link.opensOver', () => close()) : undefined), [isShown]);
  if (!isUsed) return null;
  return (
    <Modal
      navigationBarTranslucent
      statusBarTranslucent
      {...props}
      {...keepsClicks}
      animationType={isChromebook() ? 'fade' : animationType}
      supportedOrientations={[...turns[orientation.getAllowed()]]}
      visible={isShown}
      onShow={(event) => {
        // On a slow phone much later than it was asked for.
        if (dialog.stands()) dialog.come();
        onShow?.(event);
      }}
      onDismiss={() => {
        leave();
        onDismiss?.();
      }}
    >
      <GroundContext value={ground}>
        <DialogContext value={dialog}>
          {overlay}
          <SafeAreaView
            collapsable={false}
            onAccessibilityEscape={props.onRequestClose}
            pointerEvents="box-none"
            style={styles.filled}
          >
            {children}
          </SafeAreaView>
        </DialogContext>
      </GroundContext>
    </Modal>
  );
}

const styles = styleSheet.create({ filled: { flex: 1 } });
