import type { ReactNode } from 'react';
import { Text } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { Spinner } from '@/kit/feedback/Spinner';
import { FinalSegmentsCenteredModal } from '@/kit/modals/FinalSegmentsCenteredModal';

interface ExportQuestionProps {
  visible: boolean;
  isExporting: boolean;
  isOnline: boolean;
  title: string;
  picture: ReactNode;
  /** In bold, over the text. */
  promise?: string;
  text: string;
  onClose(): void;
  onConfirm(): void;
}

/** Asks before something is written to the person's Drive. */
export const ExportQuestion = (props: ExportQuestionProps) => (
  <FinalSegmentsCenteredModal onRequestClose={props.onClose} visible={props.visible}>
    <FinalSegmentsCenteredModal.Title>{props.title}</FinalSegmentsCenteredModal.Title>
    {props.picture}
    {props.promise && (
      <Text style={[styles.text, styles.promise]} testID="export-modal-message">
        {props.promise}
      </Text>
    )}
    <Text style={styles.text}>{props.text}</Text>
    {props.isExporting ? (
      <Spinner style={styles.spinner} />
    ) : (
      <>
        <FinalSegmentsCenteredModal.Button
          isDisabled={!props.isOnline}
          isPrimary
          label="Exportar agora"
          onPress={props.onConfirm}
        />
        <FinalSegmentsCenteredModal.Button label="Voltar" onPress={props.onClose} />
      </>
    )}
  </FinalSegmentsCenteredModal>
);

const styles = styleSheet.create({
  text: { fontFamily: 'Lato-Regular', fontSize: 16, textAlign: 'center' },
  promise: { fontFamily: 'Lato-Bold' },
  spinner: { backgroundColor: colors.TRANSPARENT, flex: 0 },
});
