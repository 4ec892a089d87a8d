/*
 * Renders sample modals, drawers and sheets, and shows three ways of opening them. The modals that
 * take a visible prop share one open state: a button stores a name, and the modal compared with
 * that name appears. BottomDrawer and ActionSheet keep their visibility to themselves and are
 * opened through a ref with show(). OptionsModalOpener hands a show function to its child, which
 * passes it to a button. BottomModalFooter needs no opening and is drawn directly in its piece.
 */
import { useRef, useState } from 'react';
import { colors } from '@/common/styles/colors';
import { ChipButton } from '@/kit/buttons/ChipButton';
import { MultilineTextInput } from '@/kit/forms/MultilineTextInput';
import { ActionSheet } from '@/kit/modals/ActionSheet';
import { BottomDrawer } from '@/kit/modals/BottomDrawer';
import { BottomModal } from '@/kit/modals/BottomModal';
import { BottomModalFooter } from '@/kit/modals/BottomModalFooter';
import { CenteredModal } from '@/kit/modals/CenteredModal';
import type { DrawerHandle } from '@/kit/modals/Drawer';
import { FinalSegmentsCenteredModal } from '@/kit/modals/FinalSegmentsCenteredModal';
import { OptionsModalOpener } from '@/kit/modals/OptionsModalOpener';
import { SafeModal } from '@/kit/modals/SafeModal';
import { VModal } from '@/kit/modals/VModal';
import { longText, Piece, StyledText } from './Piece';

/**
 * Values count from 0 and labels from 1, so index 0 gives "Turma 1" and index 39 gives "Turma 40".
 * Because each value equals its position, classes[chosen] finds the chosen entry without a search;
 * keep the two equal if the list changes.
 */
const classes = Array.from({ length: 40 }, (_, index) => ({ label: `Turma ${index + 1}`, value: index }));

export function DialogPieces() {
  // Holds the name of a single dialog, so opening one by name replaces whichever was open before.
  const [open, setOpen] = useState('');
  // Starts at value 2, so the button first reads "40 opções: Turma 3".
  const [chosen, setChosen] = useState(2);
  // Stays undefined until the drawer reports a press, and the label then shows "nenhuma". The
  // label uses ?? and not ||, so an answer of 0 is shown as 0 and not taken for a missing answer.
  const [answer, setAnswer] = useState<number>();
  // The refs are null until the drawers mount, so the buttons call show() through ?. and a press
  // before that does nothing.
  const drawer = useRef<DrawerHandle>(null);
  const sheet = useRef<DrawerHandle>(null);
  const close = () => setOpen('');
  // The name serves as the button's label and as the value stored in open, so it must match the
  // string in that modal's visible test letter for letter; otherwise the press changes the state
  // and nothing appears. It is called as a plain function that returns an element, which avoids
  // defining a new component type on each render.
  const opener = (name: string) => <ChipButton label={name} type="BORDERED" onPress={() => setOpen(name)} />;

  return (
    <>
      <Piece name="SafeModal">
        {opener('SafeModal')}
        <SafeModal visible={open === 'SafeModal'} onRequestClose={close}>
          <StyledText onPress={close}>Uma tela inteira dentro da área segura. Toque para fechar.</StyledText>
        </SafeModal>
      </Piece>
      <Piece name="VModal">
        {opener('VModal')}
        <VModal
          visible={open === 'VModal'}
          onOverlayPress={close}
          onRequestClose={close}
          containerStyles={{ justifyContent: 'center', padding: 24 }}
        >
          <StyledText style={{ padding: 24 }}>Uma caixa sobre a tela escurecida.</StyledText>
        </VModal>
      </Piece>
      <Piece name="BottomModal">
        {opener('BottomModal')}
        <BottomModal visible={open === 'BottomModal'} onDismissRequest={close} keyboardAware>
          <StyledText style={{ padding: 24 }}>Uma folha que sobe da borda.</StyledText>
          <MultilineTextInput rendeBorderTop />
        </BottomModal>
      </Piece>
      <Piece name="BottomModalFooter" isRow={false}>
        <BottomModalFooter>
          <ChipButton label="Cancelar" type="TEXT_ONLY" />
          <ChipButton label="Aplicar" />
        </BottomModalFooter>
      </Piece>
      <Piece name="CenteredModal">
        {opener('CenteredModal')}
        <CenteredModal visible={open === 'CenteredModal'} onRequestClose={close}>
          <CenteredModal.Title>Entregar a prova?</CenteredModal.Title>
          <StyledText>Depois de entregar, você não pode mudar suas respostas.</StyledText>
          <CenteredModal.Button isPrimary label="Entregar" onPress={close} />
          <CenteredModal.Button label="Voltar" onPress={close} />
        </CenteredModal>
      </Piece>
      <Piece name="FinalSegmentsCenteredModal">
        {opener('FinalSegmentsCenteredModal')}
        <FinalSegmentsCenteredModal
          visible={open === 'FinalSegmentsCenteredModal'}
          isBackgroundPrimaryColored
          primaryColor={colors.VANTEL_PURPLE}
        >
          <FinalSegmentsCenteredModal.Title>{longText}</FinalSegmentsCenteredModal.Title>
          <FinalSegmentsCenteredModal.Button label="Saiba mais" isPrimary />
          <FinalSegmentsCenteredModal.Button label="Entendi" onPress={close} />
        </FinalSegmentsCenteredModal>
      </Piece>
      <Piece name="OptionsModalOpener">
        <OptionsModalOpener options={classes} value={chosen} onOptionPress={({ value }) => setChosen(value)}>
          {(show) => <ChipButton label={`40 opções: ${classes[chosen]?.label}`} type="BORDERED" onPress={show} />}
        </OptionsModalOpener>
      </Piece>
      <Piece name="BottomDrawer">
        <ChipButton
          label={`Última resposta: ${answer ?? 'nenhuma'}`}
          type="BORDERED"
          onPress={() => drawer.current?.show()}
        />
        <BottomDrawer
          ref={drawer}
          title="Escolha uma turma"
          options={[{ text: 'Uma' }, { text: longText }]}
          selectedOptionIndex={0}
          isUpper={false}
          extraOption={<StyledText>Mais uma linha</StyledText>}
          onPress={setAnswer}
        />
      </Piece>
      <Piece name="ActionSheet">
        <ChipButton label="ActionSheet" type="BORDERED" onPress={() => sheet.current?.show()} />
        <ActionSheet
          ref={sheet}
          title="Comentário"
          options={[
            { text: 'Editar', iconName: 'edit' },
            { text: 'Excluir', iconName: 'delete' },
          ]}
          destructiveIndex={1}
          onPress={() => {}}
        />
      </Piece>
    </>
  );
}
