import MaterialIcons from '@expo/vector-icons/MaterialIcons';
import { useState } from 'react';
import { View } from 'react-native';
import { colors } from '@/common/styles/colors';
import * as buttons from '@/ui/buttons';
import { Chip } from '@/ui/buttons/Chip';
import { GhostButton } from '@/ui/buttons/GhostButton';
import { GradientChip } from '@/ui/buttons/GradientChip';
import { OutlinedButton } from '@/ui/buttons/OutlinedButton';
import { RectangularButton } from '@/ui/buttons/RectangularButton';
import { TransparentChipButton } from '@/ui/buttons/TransparentChipButton';
import { longText, Piece, StyledText } from './Piece';

const star = <MaterialIcons name="star" />;
const clip = <MaterialIcons name="attach-file" />;
const white = { color: colors.NEUTRAL_LIGHTEST };
const brand = [colors.VANTEL_PINK, colors.VANTEL_ORANGE];

/** Chips, and the buttons that are drawn with them or by themselves. */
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
      <Piece name="GradientChipButton">
        <buttons.GradientChipButton colors={brand}>
          <StyledText style={white}>Continuar</StyledText>
        </buttons.GradientChipButton>
      </Piece>
      <Piece name="BottomChipButton" isRow={false}>
        <View style={{ alignItems: 'flex-start', height: 100, overflow: 'hidden' }}>
          <GhostButton label={isShown ? 'Esconder' : 'Mostrar'} onPress={() => setShown(!isShown)} />
          <buttons.BottomChipButton colors={brand} transitionIn={isShown} transitionOut={!isShown}>
            <StyledText style={white}>Exportar</StyledText>
          </buttons.BottomChipButton>
        </View>
        <View style={{ height: 60, overflow: 'hidden' }}>
          <buttons.BottomChipButton colors={brand} transitionIn={false} disabled>
            <StyledText style={white}>Inativo</StyledText>
          </buttons.BottomChipButton>
        </View>
      </Piece>
      <Piece name="DEPRECATED_ChipButton">
        {(['primary', 'secondary'] as const).flatMap((type) => [
          <buttons.DEPRECATED_ChipButton key={type} type={type} label={type} icon={star} />,
          <buttons.DEPRECATED_ChipButton key={`${type} inverted`} type={type} label="Invertido" hasInvertedColors />,
          <buttons.DEPRECATED_ChipButton key={`${type} disabled`} type={type} label="Inativo" disabled />,
        ])}
      </Piece>
      <Piece name="DoubleChipButton" isRow={false}>
        <buttons.DoubleChipButton
          color={colors.BLUE_TWO}
          mainButtonContent={<StyledText style={white}>Entregar</StyledText>}
          secondaryButtonContent={<StyledText>Voltar</StyledText>}
        />
      </Piece>
      <Piece name="TransparentChipButton" onDark>
        <TransparentChipButton text="Pular" icon={<MaterialIcons name="skip-next" size={16} color="white" />} />
        <TransparentChipButton text="Sem borda" withBorder={false} />
      </Piece>
      <Piece name="DEPRECATED_TextButton" onDark>
        <buttons.DEPRECATED_TextButton text="SALVAR" fontScale={fontScale} />
        <buttons.DEPRECATED_TextButton text="INATIVO" fontScale={fontScale} disabled />
        <buttons.DEPRECATED_TextButton text="SALVAR" isLoading />
      </Piece>
      <Piece name="DEPRECATED_TextButtonWithIcon" onDark>
        <buttons.DEPRECATED_TextButtonWithIcon text="Anexar" icon={clip} />
        <buttons.DEPRECATED_TextButtonWithIcon text="Inativo" icon={clip} lowercase disabled />
        <buttons.DEPRECATED_TextButtonWithIcon text="Anexar" icon={clip} style={{ color: colors.GOLD, fontSize: 18 }} />
      </Piece>
      <Piece name="RectangularButton">
        <RectangularButton>Só texto</RectangularButton>
        <RectangularButton iconName="home" style={{ viewStyle: { padding: 8 }, borderColor: colors.BLUE }}>
          Em casa
        </RectangularButton>
        <RectangularButton iconName="school">{longText}</RectangularButton>
      </Piece>
      <Piece name="OutlinedButton">
        <OutlinedButton label="Ver materiais" icon={star} height={32} onPress={() => {}} />
        <OutlinedButton label="Inativo" height={32} disabled onPress={() => {}} />
      </Piece>
      <Piece name="SubmitButton">
        <buttons.SubmitButton>
          <StyledText style={white}>Entrar</StyledText>
        </buttons.SubmitButton>
        <buttons.SubmitButton disabled>
          <StyledText style={white}>Inativo</StyledText>
        </buttons.SubmitButton>
        <buttons.SubmitButton loading />
      </Piece>
    </>
  );
}
