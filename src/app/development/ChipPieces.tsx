import MaterialIcons from '@expo/vector-icons/MaterialIcons';
import { useState } from 'react';
import { View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { BottomChipButton } from '@/kit/buttons/BottomChipButton';
import { Chip } from '@/kit/buttons/Chip';
import { DEPRECATED_ChipButton } from '@/kit/buttons/DEPRECATED_ChipButton';
import { DEPRECATED_TextButton } from '@/kit/buttons/DEPRECATED_TextButton';
import { DEPRECATED_TextButtonWithIcon } from '@/kit/buttons/DEPRECATED_TextButtonWithIcon';
import { DoubleChipButton } from '@/kit/buttons/DoubleChipButton';
import { GhostButton } from '@/kit/buttons/GhostButton';
import { GradientChip } from '@/kit/buttons/GradientChip';
import { GradientChipButton } from '@/kit/buttons/GradientChipButton';
import { OutlinedButton } from '@/kit/buttons/OutlinedButton';
import { RectangularButton } from '@/kit/buttons/RectangularButton';
import { SubmitButton } from '@/kit/buttons/SubmitButton';
import { TransparentChipButton } from '@/kit/buttons/TransparentChipButton';
import { longText, Piece, StyledText } from './Piece';

const star = <MaterialIcons name="star" />;
const clip = <MaterialIcons name="attach-file" />;
const white = { color: colors.NEUTRAL_LIGHTEST };
const brand = [colors.VANTEL_PINK, colors.VANTEL_ORANGE];

/** Chips, buttons made of chips, and a few buttons without one. */
export function ChipPieces({ fontScale }: { fontScale: number }) {
  const [isShown, setShown] = useState(true);
  return (
    <>
      <Piece name="Chip">
        <Chip scale={fontScale}>
          <StyledText style={white}>Padrão</StyledText>
        </Chip>
        <Chip width="auto" backgroundColor={colors.FOREST_GREEN}>
          <StyledText style={white}>Da largura do texto</StyledText>
        </Chip>
      </Piece>
      <Piece name="GradientChip">
        <GradientChip colors={brand} width={120} height={30} />
        <GradientChip colors={brand} width={120} height={30} orientation="vertical" />
        <GradientChip colors={[colors.BLUE, colors.BLUE]} width={120} height={30} />
      </Piece>
      <Piece
        name="GradientChipButton"
        use="Uma ação com as cores da matéria, quando o conteúdo é mais do que um texto."
      >
        <GradientChipButton colors={brand}>
          <StyledText style={white}>Continuar</StyledText>
        </GradientChipButton>
      </Piece>
      <Piece
        name="BottomChipButton"
        use="Confirma uma tela inteira: entra pelo rodapé quando há algo a confirmar."
        isRow={false}
      >
        <View style={{ alignItems: 'flex-start', height: 100, overflow: 'hidden', paddingTop: 6 }}>
          <GhostButton label={isShown ? 'Esconder' : 'Mostrar'} onPress={() => setShown(!isShown)} />
          <BottomChipButton colors={brand} transitionIn={isShown} transitionOut={!isShown}>
            <StyledText style={white}>Exportar</StyledText>
          </BottomChipButton>
        </View>
        <View style={{ height: 60, overflow: 'hidden' }}>
          <BottomChipButton colors={brand} transitionIn={false} disabled>
            <StyledText style={white}>Inativo</StyledText>
          </BottomChipButton>
        </View>
      </Piece>
      <Piece name="DEPRECATED_ChipButton" use="Só nas telas antigas. Nas novas: ChipButton.">
        {(['primary', 'secondary'] as const).flatMap((type) => [
          <DEPRECATED_ChipButton key={type} type={type} label={type} icon={star} />,
          <DEPRECATED_ChipButton key={`${type} inverted`} type={type} label="Invertido" hasInvertedColors />,
          <DEPRECATED_ChipButton key={`${type} disabled`} type={type} label="Inativo" disabled />,
        ])}
      </Piece>
      <Piece name="DoubleChipButton" use="Duas ações no rodapé, lado a lado: a que volta e a que segue." isRow={false}>
        <DoubleChipButton
          color={colors.BLUE_TWO}
          mainButtonContent={<StyledText style={white}>Entregar</StyledText>}
          secondaryButtonContent={<StyledText>Voltar</StyledText>}
        />
      </Piece>
      <Piece name="TransparentChipButton" use="Uma ação sobre um fundo colorido." onDark>
        <TransparentChipButton text="Pular" icon={<MaterialIcons name="skip-next" size={16} color="white" />} />
        <TransparentChipButton text="Sem borda" withBorder={false} />
      </Piece>
      <Piece name="DEPRECATED_TextButton" use="Só nas telas antigas. Nas novas: GhostButton." onDark>
        <DEPRECATED_TextButton text="SALVAR" fontScale={fontScale} />
        <DEPRECATED_TextButton text="INATIVO" fontScale={fontScale} disabled />
        <DEPRECATED_TextButton text="SALVAR" isLoading />
      </Piece>
      <Piece name="DEPRECATED_TextButtonWithIcon" use="Só nas telas antigas. Nas novas: GhostButton com ícone." onDark>
        <DEPRECATED_TextButtonWithIcon text="Anexar" icon={clip} />
        <DEPRECATED_TextButtonWithIcon text="Inativo" icon={clip} lowercase disabled />
        <DEPRECATED_TextButtonWithIcon text="Anexar" icon={clip} style={{ color: colors.GOLD, fontSize: 18 }} />
      </Piece>
      <Piece name="RectangularButton" use="A ação de um aviso.">
        <RectangularButton>Só texto</RectangularButton>
        <RectangularButton iconName="home" style={{ viewStyle: { padding: 8 }, borderColor: colors.BLUE }}>
          Em casa
        </RectangularButton>
        <RectangularButton iconName="school">{longText}</RectangularButton>
      </Piece>
      <Piece name="OutlinedButton" use="Uma ação pequena no corpo de um card.">
        <OutlinedButton label="Ver materiais" icon={star} height={32} onPress={() => {}} />
        <OutlinedButton label="Inativo" height={32} disabled onPress={() => {}} />
      </Piece>
      <Piece name="SubmitButton" use="Envia um formulário.">
        <SubmitButton>
          <StyledText style={white}>Entrar</StyledText>
        </SubmitButton>
        <SubmitButton disabled>
          <StyledText style={white}>Inativo</StyledText>
        </SubmitButton>
        <SubmitButton loading />
      </Piece>
    </>
  );
}
