/*
 * Lets one check which of two overlapping touch targets receives a press. The row and the floating
 * button each write their own word to touched, and the text in the row shows the last one. The top
 * button swaps BottomChipButton for a GradientChipButton inside FloatingButtonPositioner.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { colors } from '@/common/styles/colors';
import { BottomChipButton } from '@/kit/buttons/BottomChipButton';
import { ChipButton } from '@/kit/buttons/ChipButton';
import { FloatingButtonPositioner } from '@/kit/buttons/FloatingButtonPositioner';
import { GradientChipButton } from '@/kit/buttons/GradientChipButton';
import { NativeTouchable } from '@/kit/touch/NativeTouchable';
import { StyledText } from './Piece';

/**
 * Both colours are equal, so the gradient looks like a flat fill.
 */
const fills = [colors.BLUE, colors.BLUE];

/** A row that fills the screen, and a floating button over it. "Outro botão" puts the other kind of button there. */
export function FloatingPage() {
  const [touched, setTouched] = useState('nada');
  const [isPositioned, setPositioned] = useState(false);
  // Shared by both kinds of button, so swapping them leaves the reported word comparable.
  const press = () => setTouched('botão');
  return (
    <View style={{ flex: 1, overflow: 'hidden' }}>
      <ChipButton label="Outro botão" onPress={() => setPositioned(!isPositioned)} />
      <NativeTouchable onPress={() => setTouched('linha')}>
        <View style={{ flex: 1 }}>
          <StyledText>Toque: {touched}</StyledText>
        </View>
      </NativeTouchable>
      {isPositioned ? (
        <FloatingButtonPositioner>
          <GradientChipButton colors={fills} onPress={press}>
            <StyledText>Flutuante</StyledText>
          </GradientChipButton>
        </FloatingButtonPositioner>
      ) : (
        <BottomChipButton colors={fills} onPress={press}>
          <StyledText>No rodapé</StyledText>
        </BottomChipButton>
      )}
    </View>
  );
}
