import { useState } from 'react';
import { View } from 'react-native';
import picture from '@/img/studentPanelEmptyView.png';
import { ExpandedCard } from '@/kit/cards/ExpandedCard';
import { GrayBorderedCard } from '@/kit/cards/GrayBorderedCard';
import { Callout } from '@/kit/feedback/Callout';
import { CollapsableView } from '@/kit/feedback/CollapsableView';
import { MultipleSelectionButtons } from '@/kit/forms/MultipleSelectionButtons';
import { SearchField } from '@/kit/forms/SearchField';
import { ImageWithPlaceholder } from '@/kit/media/ImageWithPlaceholder';
import { BinaryRating } from '@/ui/ratings/BinaryRating';
import { longText, Piece, StyledText } from './Piece';

const lines = Array.from({ length: 12 }, (_, index) => `${index + 1}. ${longText}`);

/** Small pieces that screens of several areas share. */
export function SharedPieces({ fontScale }: { fontScale: number }) {
  const [text, setText] = useState('frações');
  const [chosenIds, setChosenIds] = useState(['b']);
  const [rating, setRating] = useState<boolean | null>(null);
  return (
    <>
      <Piece name="SearchField" isRow={false}>
        <SearchField text={text} onChange={setText} placeholder="Digite o nome do arquivo" />
        <SearchField text="" onChange={setText} placeholder={longText} showClearButton={false} />
      </Piece>
      <Piece name="MultipleSelectionButtons" isRow={false}>
        <MultipleSelectionButtons
          buttons={['a', 'b', 'c', longText].map((id) => ({ id, title: id }))}
          disabledOptionsIds={['c']}
          selectedOptionsIds={chosenIds}
          setSelectedOptionsIds={setChosenIds}
        />
      </Piece>
      <Piece name="BinaryRating" isRow={false}>
        <BinaryRating title="Esta resolução ajudou você?" rating={rating} onRate={setRating} scale={fontScale} />
        <BinaryRating title={longText} rating onRate={setRating} scale={fontScale} disabled />
      </Piece>
      <Piece name="Callout" isRow={false}>
        {(['error', 'info', 'warning'] as const).map((mode) => (
          <Callout key={mode} mode={mode}>
            <StyledText>{longText}. </StyledText>
            <StyledText style={{ fontFamily: 'Lato-Bold' }}>Atenção ao prazo.</StyledText>
          </Callout>
        ))}
      </Piece>
      {[true, false].map((isOver) => (
        <Piece key={String(isOver)} name={`CollapsableView${isOver ? '' : ', button below'}`} isRow={false}>
          <CollapsableView maxHeight={120} expandButtonOverContent={isOver}>
            {lines.map((line) => (
              <StyledText key={line}>{line}</StyledText>
            ))}
          </CollapsableView>
          <CollapsableView maxHeight={120} expandButtonOverContent={isOver}>
            <StyledText>{longText}</StyledText>
          </CollapsableView>
        </Piece>
      ))}
      <Piece name="GrayBorderedCard" isRow={false}>
        <GrayBorderedCard>
          <StyledText>{longText}</StyledText>
        </GrayBorderedCard>
      </Piece>
      <Piece name="ExpandedCard" isRow={false}>
        <View style={{ height: 120 }}>
          <ExpandedCard extraStyle={{ padding: 16 }}>
            <StyledText>{longText}</StyledText>
          </ExpandedCard>
        </View>
      </Piece>
      <Piece name="ImageWithPlaceholder">
        <ImageWithPlaceholder source={picture} style={{ height: 80, width: 120 }} />
        <ImageWithPlaceholder source={{ uri: 'data:,' }} style={{ height: 80, width: 120 }} />
      </Piece>
    </>
  );
}
