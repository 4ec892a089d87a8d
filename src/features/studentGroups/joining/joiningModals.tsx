/*
 * Draws the three dialogs used when joining a class: one takes the code, one confirms the class
 * found, and one says that the user is already in it. None of them keeps state. Each is visible
 * for as long as it is rendered, so the caller chooses the dialog, holds the token and the flags,
 * and stops rendering it when `onClose` is called. The cancel button and the system's request to
 * close both end in that same callback.
 */
import { Image, Text, View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import picture from '@/img/alreadyInClass.png';
import { LiveText } from '@/kit/feedback/LiveText';
import { FormField } from '@/kit/forms/FormField';
import { TextInput } from '@/kit/forms/TextInput';
import { CenteredModal } from '@/kit/modals/CenteredModal';
import type { StudentGroup } from '@/model/records/studentGroup';

interface DialogProps {
  onClose: () => void;
}
interface BusyDialogProps extends DialogProps {
  loading: boolean;
  error: boolean;
}

/**
 * `onSubmit` carries no token: the caller submits the one it holds, which is in the case the user
 * typed, as only the displayed value is put in capitals.
 */
interface StudentGroupTokenSearchModalProps extends BusyDialogProps {
  token: string;
  onChange: (token: string) => void;
  onSubmit: () => void;
  /** Whether a bad connection holds back the list of classes in which the code is looked up. */
  isHeldBack: boolean;
  tokenSize?: number;
}

/**
 * The main button needs a token of exactly `tokenSize` characters and neither flag set. With the
 * default of 4, "ab1" leaves it disabled and "ab12" enables it. As `error` disables it too, the
 * caller has to clear that flag when the token changes, or a corrected code could not be sent.
 */
export const StudentGroupTokenSearchModal = ({
  token,
  onChange,
  onSubmit,
  onClose,
  loading,
  error,
  isHeldBack,
  tokenSize = 4,
}: StudentGroupTokenSearchModalProps) => (
  <CenteredModal visible onRequestClose={onClose}>
    <CenteredModal.Title>Insira o código da turma que deseja entrar</CenteredModal.Title>
    <View style={styles.field}>
      <FormField
        errorMessage={error && 'Código inválido'}
        help={loading && isHeldBack ? 'Problema de conexão com a internet.' : undefined}
      >
        <TextInput
          autoCapitalize="characters"
          autoCorrect={false}
          maxLength={tokenSize}
          onChange={onChange}
          placeholder="Código"
          value={token.toLocaleUpperCase()}
        />
      </FormField>
    </View>
    <CenteredModal.Button
      isPrimary
      isDisabled={token.length !== tokenSize || error || loading}
      label="Entrar para a turma"
      onPress={onSubmit}
    />
    <CenteredModal.Button label="Cancelar" onPress={onClose} />
  </CenteredModal>
);

interface StudentGroupEnrollmentConfirmationModalProps extends BusyDialogProps {
  studentGroup: Pick<StudentGroup, 'name'>;
  onConfirm: () => void;
}

/**
 * Here `error` leaves the button enabled, so the user can try again at once. Only `loading`
 * disables it, which keeps a second press from sending the request twice. Cancelling stays
 * possible meanwhile, so `onClose` can come before the request has ended.
 */
export const StudentGroupEnrollmentConfirmationModal = ({
  studentGroup,
  onConfirm,
  onClose,
  loading,
  error,
}: StudentGroupEnrollmentConfirmationModalProps) => (
  <CenteredModal visible onRequestClose={onClose}>
    <View>
      <Text style={styles.text}>Turma selecionada:</Text>
      <Text style={[styles.text, styles.name]}>{studentGroup.name}</Text>
    </View>
    {error && (
      <LiveText style={[styles.text, styles.error]}>
        Não foi possível entrar na turma agora. Tente novamente mais tarde.
      </LiveText>
    )}
    <CenteredModal.Button
      isPrimary
      isDisabled={loading}
      label={loading ? 'Entrando...' : 'Confirmar'}
      onPress={onConfirm}
    />
    <CenteredModal.Button label="Cancelar" onPress={onClose} />
  </CenteredModal>
);

export const StudentGroupEnrolledWarningModal = ({ onConfirm, onClose }: DialogProps & { onConfirm: () => void }) => (
  <CenteredModal visible onRequestClose={onClose}>
    <CenteredModal.Title>Você já está nessa turma!</CenteredModal.Title>
    <Image source={picture} resizeMode="contain" style={styles.picture} />
    <Text style={styles.text}>
      Se precisar entrar em uma nova turma, insira um código que não foi utilizado anteriormente.
    </Text>
    <CenteredModal.Button isPrimary label="Inserir novo código" onPress={onConfirm} />
    <CenteredModal.Button label="Cancelar" onPress={onClose} />
  </CenteredModal>
);

/**
 * `name` and `error` stand after `text` in the style arrays and override it: the class name gets
 * size 24, not 16.
 */
const styles = styleSheet.create({
  field: { width: 240 },
  text: { color: colors.NEUTRAL_XXDARK, fontFamily: 'Lato-Regular', fontSize: 16, textAlign: 'center' },
  name: { fontFamily: 'Lato-Bold', fontSize: 24, marginTop: 8 },
  error: { color: colors.RED },
  picture: { height: 197, maxWidth: '100%', width: 285 },
});
