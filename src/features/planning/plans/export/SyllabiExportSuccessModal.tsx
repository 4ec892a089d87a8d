/*
 * Confirms that a bulk export was requested and names the e-mail address that will get the news.
 * It only displays what it is given: the parent decides when it shows, and both the button and a
 * close request call `onClose`.
 */
import { Image, Text } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import picture from '@/img/googleDrive.png';
import { ChipButton } from '@/kit/buttons/ChipButton';
import { CenteredModal } from '@/kit/modals/CenteredModal';

interface SyllabiExportSuccessModalProps {
  isVisible: boolean;
  /**
   * If null, undefined or empty, the message ends after its first sentence; otherwise the address
   * follows on a line of its own.
   */
  userEmail: string | null | undefined;
  onClose(): void;
}

/**
 * Exported so that the notification shown in place of this modal uses the same words.
 */
export const exportAsked = 'Exportação solicitada com sucesso!';

/** Says that the school has begun the export, and that an e-mail will tell when it is done. */
export const SyllabiExportSuccessModal = ({ isVisible, userEmail, onClose }: SyllabiExportSuccessModalProps) => (
  <CenteredModal onRequestClose={onClose} visible={isVisible}>
    <CenteredModal.Title>{exportAsked}</CenteredModal.Title>
    <Text style={styles.text}>
      Quando a exportação for concluída, você receberá a confirmação no seu email
      {!!userEmail && `\n${userEmail}`}
    </Text>
    <Image accessibilityLabel="" resizeMode="contain" source={picture} style={styles.picture} />
    <ChipButton label="ENTENDI" onPress={onClose} size="LARGE" width={250} />
  </CenteredModal>
);

const styles = styleSheet.create({
  text: { color: colors.NEUTRAL_XXDARK, fontFamily: 'Lato-Bold', fontSize: 15, textAlign: 'center' },
  picture: { height: 120, width: 108 },
});
