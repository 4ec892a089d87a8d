import { useState } from 'react';
import { Text, View } from 'react-native';
import { emojis } from '@/common/emojis';
import { colors } from '@/common/styles/colors';
import { layoutConstants } from '@/common/styles/layoutConstants';
import { styleSheet } from '@/common/styles/styleSheet';
import { ChipButton } from '@/kit/buttons/ChipButton';
import { BottomModal } from '@/kit/modals/BottomModal';
import { SharingSwitch } from './SharingSwitch';
import { useSwallowedKeys } from './useSwallowedKeys';

interface ShareHighlightTutorialModalProps {
  visible: boolean;
  onHide: () => void;
  /** The switch was tried out. */
  onShare: () => void;
  onTutorialDone: () => void;
  primaryColor: string;
}

const doNothing = () => undefined;

/** Lets a teacher try out the switch for sharing before the first note. Here the switch shares nothing. */
export function ShareHighlightTutorialModal({ visible, onHide, onShare, ...props }: ShareHighlightTutorialModalProps) {
  const [isShared, setShared] = useState(false);
  const toggle = () => {
    setShared(!isShared);
    onShare();
  };
  useSwallowedKeys(visible, toggle);
  return (
    <BottomModal onDismissRequest={doNothing} onHide={onHide} visible={visible}>
      <View style={styles.sheet}>
        <Text style={styles.face}>{isShared ? emojis.stuckOutTongue : emojis.sunglasses}</Text>
        <Text style={[styles.text, styles.title]}>Compartilhe os seus comentários com as suas turmas</Text>
        <View style={styles.box}>
          <SharingSwitch
            isShared={isShared}
            onChange={toggle}
            primaryColor={props.primaryColor}
            question="QUEM DEVE VER ISSO:"
          />
        </View>
        <Text style={styles.text}>
          {isShared
            ? 'Ao mudar para o modo "Minhas turmas", todas as suas turmas terão acesso ao seu comentário.'
            : 'Ao mudar para o modo "Somente eu", os comentários se tornam visíveis somente para você.'}
        </Text>
        <View style={styles.button}>
          <ChipButton color={props.primaryColor} label="ENTENDI" onPress={props.onTutorialDone} size="LARGE" />
        </View>
      </View>
    </BottomModal>
  );
}
ShareHighlightTutorialModal.displayName = 'ShareHighlightTutorialModal';

const styles = styleSheet.create({
  sheet: { alignItems: 'center', gap: 16, padding: 24 },
  face: { fontSize: 50 },
  text: { color: colors.NEUTRAL_XDARK, fontFamily: 'Lato-Regular', fontSize: 14, maxWidth: 360, textAlign: 'center' },
  title: { color: colors.NEUTRAL_XXDARK, fontFamily: 'Lato-Bold', fontSize: 18 },
  box: {
    alignItems: 'center',
    backgroundColor: colors.NEUTRAL_LIGHTEST,
    borderRadius: 32,
    boxShadow: '0 2px 8px rgba(0, 0, 0, 0.2)',
    justifyContent: 'center',
    minHeight: 64,
    minWidth: 240,
    paddingHorizontal: 16,
  },
  button: { maxWidth: '100%', width: layoutConstants.SUBMIT_BUTTON_WIDTH },
});
