import MaterialIcons from '@expo/vector-icons/MaterialIcons';
import { useState } from 'react';
import { View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { BaseButtonWithoutPublicConstants } from '@/kit/buttons/BaseButton';
import { publicConstantsForButtons } from '@/kit/buttons/buttonStyles';
import { CarouselArrowButtons } from '@/kit/buttons/CarouselArrowButtons';
import { ChipButton } from '@/kit/buttons/ChipButton';
import { FloatingButtonPositioner } from '@/kit/buttons/FloatingButtonPositioner';
import { FontScaleButton } from '@/kit/buttons/FontScaleButton';
import { GhostButton } from '@/kit/buttons/GhostButton';
import { NativeTouchable } from '@/kit/touch/NativeTouchable';
import { longText, Piece, StyledText } from './Piece';

const types = Object.values(publicConstantsForButtons.TYPES);
const sizes = Object.values(publicConstantsForButtons.SIZES);
const star = <MaterialIcons name="star" />;

export function ButtonPieces({ fontScale }: { fontScale: number }) {
  const [scale, setScale] = useState(fontScale);
  const [page, setPage] = useState(0);
  const [presses, setPresses] = useState(0);
  const [isShown, setShown] = useState(true);
  return (
    <>
      <Piece name="NativeTouchable">
        <NativeTouchable minWaitBetweenClicks={500} onPress={() => setPresses(presses + 1)}>
          <View style={{ backgroundColor: colors.LIGHT_BLUE, padding: 12 }}>
            <StyledText>Toques aceitos, um a cada 500 ms: {presses}</StyledText>
          </View>
        </NativeTouchable>
      </Piece>
      <Piece name="BaseButtonWithoutPublicConstants" use="A base dos outros. Nenhuma tela o usa direto.">
        <BaseButtonWithoutPublicConstants label="Sem cantos" icon={star} />
        <BaseButtonWithoutPublicConstants label="À direita" icon={star} iconSide="right" borderRadius={8} />
      </Piece>
      <Piece name="ChipButton" use="As ações de telas, cards e diálogos: a principal cheia, a outra só com a borda.">
        {types.map((type) => (
          <View key={type} style={{ flexDirection: 'row', flexWrap: 'wrap', gap: 12, maxWidth: '100%' }}>
            <ChipButton type={type} label={type} />
            <ChipButton type={type} label="Ícone" icon={star} uppercase />
            <ChipButton type={type} icon={star} accessibilityLabel="Favorito" />
            <ChipButton type={type} label="Inativo" disabled />
            <ChipButton type={type} label="Enviar" loading loadingLabel="Enviando" />
          </View>
        ))}
        {sizes.map((size) => (
          <ChipButton key={size} size={size} label={size} icon={star} />
        ))}
        <ChipButton label={longText} icon={star} />
      </Piece>
      <Piece name="GhostButton" use="Uma ação secundária, que não disputa a atenção com a principal.">
        <GhostButton label="Ver materiais" icon={star} />
        <GhostButton label="Inativo" disabled />
        <GhostButton label="Carregando" loading />
        <GhostButton label={longText} />
      </Piece>
      <Piece name="FloatingButtonPositioner" isRow={false}>
        <View style={{ alignItems: 'flex-start', height: 110, overflow: 'hidden', paddingTop: 6 }}>
          <GhostButton label={isShown ? 'Esconder' : 'Mostrar'} onPress={() => setShown(!isShown)} />
          <FloatingButtonPositioner visible={isShown}>
            <ChipButton label="Confirmar" size="LARGE" />
          </FloatingButtonPositioner>
        </View>
      </Piece>
      <Piece name="FontScaleButton">
        <FontScaleButton fontScale={scale} onChangeFontScale={setScale} />
        <FontScaleButton fontScale={scale} onChangeFontScale={setScale} isBordered={false} />
      </Piece>
      <Piece name="CarouselArrowButtons" isRow={false}>
        <View style={{ alignItems: 'center', height: 80, overflow: 'hidden' }}>
          <StyledText>Página {page + 1} de 4</StyledText>
          <CarouselArrowButtons currentIndex={page} maxIndex={3} onPress={setPage} topMargin={16} />
        </View>
      </Piece>
    </>
  );
}
