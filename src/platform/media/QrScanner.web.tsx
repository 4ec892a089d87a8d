import { type ReactNode, useEffect, useEffectEvent } from 'react';
import { TextInput, View } from 'react-native';
import { storage } from '@/platform/pretend/pretendStorage';
import type { QrScannerProps } from './QrScanner';
import { useScans } from './useScans';

/** Uses no camera: the text of a code is typed, or given to `device.scan` in the browser's console. */
export function QrScanner({ onText, style }: QrScannerProps): ReactNode {
  const tell = useScans(onText);
  const hear = useEffectEvent(tell);
  useEffect(() => storage.scanned.add((text) => hear(text)), []);
  return (
    <View style={[{ justifyContent: 'center', padding: 24 }, style]}>
      <TextInput
        placeholder="Texto do QR Code"
        onSubmitEditing={({ nativeEvent: { text } }) => tell(text)}
        style={{ padding: 12, backgroundColor: 'white', fontSize: 16 }}
      />
    </View>
  );
}
