import { useState } from 'react';
import { Keyboard, Text, TextInput, View } from 'react-native';
import { isValidUrl } from '@/common/stringUtils';
import { colors } from '@/common/styles/colors';
import { styleSheet } from '@/common/styles/styleSheet';
import { ChipButton } from '@/kit/buttons/ChipButton';
import { CloseButton } from '@/kit/buttons/CloseButton';
import { LiveText } from '@/kit/feedback/LiveText';
import { VModal } from '@/kit/modals/VModal';
import { noBrowserOutline } from '@/kit/noBrowserOutline';

interface AddLinkModalProps {
  onAddLink(address: string): void;
  /** The dialog asks to be closed: `visible` must turn false. */
  onHideModal(): void;
  visible?: boolean;
}

/** Asks for the address of a page to attach. */
export function AddLinkModal({ onAddLink, onHideModal, visible = false }: AddLinkModalProps) {
  const [uri, setUri] = useState('');
  const [showValidationError, setShowValidationError] = useState(false);
  const change = (text: string) => {
    setUri(text);
    setShowValidationError(false);
  };
  const hide = () => {
    change('');
    Keyboard.dismiss();
    onHideModal();
  };
  const insert = () => {
    const address = /^https?:\/\//.test(uri) ? uri : `http://${uri}`;
    if (!isValidUrl(address)) return setShowValidationError(true);
    onAddLink(address);
    hide();
  };
  return (
    <VModal visible={visible} onRequestClose={hide} containerStyles={styles.place} modalStyles={styles.box}>
      <View style={styles.header}>
        <Text style={styles.title}>LINK: (YouTube, sites, blogs...)</Text>
        <CloseButton
          accessibilityLabel="Fechar"
          color={colors.NEUTRAL_XDARK}
          onPress={hide}
          testID="modal-close-button"
        />
      </View>
      <Text style={styles.text}>Insira o link no campo abaixo:</Text>
      <TextInput
        key={String(visible)}
        accessibilityLabel="Link"
        autoCapitalize="none"
        autoCorrect={false}
        keyboardType="url"
        onChangeText={change}
        onSubmitEditing={insert}
        placeholder="http://"
        placeholderTextColor={colors.NEUTRAL_DARK}
        style={[styles.input, showValidationError && styles.wrong]}
        submitBehavior="submit"
        testID="add-link-input"
        value={uri}
      />
      {showValidationError && <LiveText style={styles.error}>Link inválido. Revise e tente novamente.</LiveText>}
      <View style={styles.buttons}>
        <ChipButton type="TEXT_ONLY" label="CANCELAR" onPress={hide} />
        <ChipButton type="TEXT_ONLY" label="INSERIR" onPress={insert} disabled={!uri} testID="modal-insert-link" />
      </View>
    </VModal>
  );
}
AddLinkModal.displayName = 'AddLinkModal';

const styles = styleSheet.create({
  place: { left: 0, paddingHorizontal: 8, paddingTop: 20, position: 'absolute', right: 0, top: 0 },
  box: { minHeight: 260, padding: 16 },
  header: { alignItems: 'center', flexDirection: 'row', justifyContent: 'space-between' },
  title: { color: colors.NEUTRAL_XXDARK, flex: 1, fontFamily: 'Lato-Bold', fontSize: 16 },
  text: { color: colors.NEUTRAL_XDARK, fontFamily: 'Lato-Regular', fontSize: 16, marginTop: 16 },
  input: {
    ...noBrowserOutline,
    borderBottomColor: colors.NEUTRAL_DARK,
    borderBottomWidth: 1,
    color: colors.NEUTRAL_XXDARK,
    fontFamily: 'Lato-Regular',
    fontSize: 16,
    minHeight: 48,
  },
  wrong: { borderBottomColor: colors.ERROR_RED },
  error: { color: colors.ERROR_RED, fontFamily: 'Lato-Regular', fontSize: 14, marginTop: 8 },
  buttons: {
    alignItems: 'flex-end',
    flexDirection: 'row',
    flexGrow: 1,
    flexWrap: 'wrap',
    justifyContent: 'flex-end',
    marginTop: 16,
  },
});
