import { Text, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { CloseButton } from '@/kit/buttons/CloseButton';
import { ToolbarHeader } from '@/kit/headers/ToolbarHeader';
import { QrScanner } from '@/platform/media/QrScanner';

interface QRCodeScannerProps {
  cameraType?: 'back' | 'front';
  /** The frame that shows where to hold the code. */
  showMarker?: boolean;
  onQRCodeScanned(text: string): void;
  onClose(): void;
}

export const QRCodeScanner = (props: QRCodeScannerProps) => {
  const { cameraType = 'back', showMarker = true, onQRCodeScanned, onClose } = props;
  return (
    <View style={styles.screen}>
      <ToolbarHeader
        align="flex-start"
        extraStyle={styles.header}
        leftIcon={<CloseButton color={colors.NEUTRAL_XDARK} onPress={onClose} testID="search-close" />}
      >
        <Text accessibilityRole="header" style={styles.heading}>
          Ler QR Code do Orvana
        </Text>
      </ToolbarHeader>
      <Text style={styles.hint}>Leia os QR Codes do Orvana para retornar ao conteúdo na plataforma.</Text>
      <QrScanner camera={cameraType} marker={showMarker} onText={onQRCodeScanned} style={styles.camera} />
    </View>
  );
};

const styles = styleSheet.create({
  screen: { backgroundColor: colors.NEUTRAL_LIGHTEST, flex: 1 },
  header: { alignItems: 'center' },
  heading: { color: colors.NEUTRAL_XXDARK, fontFamily: 'Lato-Bold', fontSize: 17 },
  hint: {
    backgroundColor: colors.BUTTON_BLUE_LIGHTEST,
    color: colors.NEUTRAL_XXDARK,
    fontFamily: 'Lato-Regular',
    fontSize: 16,
    paddingHorizontal: 16,
    paddingVertical: 12,
    textAlign: 'center',
  },
  camera: { backgroundColor: colors.NEUTRAL_DARKEST, flex: 1 },
});
