import { useContext, useRef } from 'react';
import { track } from '@/common/reports/track';
import { isChromebook } from '@/common/styles/screenUtils';
import { LinksContext } from '@/kit/contexts/LinksContext';
import { ResetNavigatorContext } from '@/kit/contexts/ResetNavigatorContext';
import type { ScreenNavigator } from '@/kit/navigation';
import { useAppDispatch } from '@/store/hooks';
import { triggerNotification } from '@/store/notifications/notification';
import { QRCodeScanner } from './QRCodeScanner';

/** Opens what a code leads to, and closes all other screens. After an unknown code it goes on scanning. */
export function QRCodeScannerScene({ navigator }: { navigator: ScreenNavigator }) {
  const dispatch = useAppDispatch();
  const { getDeepLinkStack } = useContext(LinksContext);
  const resetNavigator = useContext(ResetNavigatorContext);

  /** A printed page may show the camera a second code while the first one opens. */
  const hasOpened = useRef(false);

  function open(text: string) {
    if (hasOpened.current) return;
    const state = getDeepLinkStack(text);
    if (!state?.flat().length) {
      dispatch(triggerNotification('QR Code não reconhecido', 'error'));
      return;
    }
    hasOpened.current = true;
    resetNavigator(state);
    track('QRCode Scanner - Scanned QRCode', { data: text });
  }
  return (
    <QRCodeScanner
      cameraType={isChromebook() ? 'front' : 'back'}
      onClose={() => navigator.pop()}
      onQRCodeScanned={open}
      showMarker={!isChromebook()}
    />
  );
}
