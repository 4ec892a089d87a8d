/*
 * Draws samples of the headers, boxes and footers that surround an exercise, in a Redux Provider
 * whose store is built here from the app's reducer. The pieces take their data from constants in
 * the code, and handlers with no visible effect get an empty function. Two things can change: a
 * flag that opens and closes the solution toggles, and the answer text that Footer keeps for the
 * TextAnswerFooter it wraps. The text travels in a circle, from state to the input and back
 * through the change callback.
 */
import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { useState } from 'react';
import { Provider } from 'react-redux';
import { createStore } from 'redux';
import { BoxColors, colors } from '@/common/styles/colors';
import { DEPRECATED_TextButton } from '@/kit/buttons/DEPRECATED_TextButton';
import { HeaderWithIcon, HeaderWithIconAndBottomSeparator, MiniHeader } from '@/kit/cards/boxHeaders';
import { MiniFooter } from '@/kit/cards/MiniFooter';
import { RoundedBoxWithTitle } from '@/kit/cards/RoundedBoxWithTitle';
import { appReducer } from '@/store/appReducer';
import { ChapterHelpButton } from '@/ui/chapters/help/ChapterHelpButton';
import { SolutionsToggleFooter } from '@/ui/exercises/SolutionsToggleFooter';
import { TextAnswerFooter } from '@/ui/exercises/TextAnswerFooter';
import { longText, Piece, StyledText } from './Piece';

/**
 * Built once when the module loads, so what the pieces dispatch outlives a switch to another tab
 * and back.
 */
const store = createStore(appReducer);
const nothing = () => {};
const practiceTexts = {
  editing: { isEmpty: 'RESPONDER', hasAnswer: 'RESPONDER' },
  notEditing: { isEmpty: 'CONFERIR RESPOSTA', hasAnswer: 'RESPONDER' },
};

/** What stands around an exercise, its solution and its answer. */
export function FramePieces({ fontScale }: { fontScale: number }) {
  // One flag serves both toggle footers: pressing either one changes the two together. The setter
  // is passed as onPress itself, so the value the footer hands over becomes the next state.
  const [isOpen, setOpen] = useState(false);
  // Spread into three headers, which then add their own colours. It is built inside the component
  // because it carries the current fontScale.
  const header = { fontScale, icon: <MaterialCommunityIcons name="lightbulb-on" />, text: 'Resolução' };
  return (
    <Provider store={store}>
      <Piece name="MiniHeader" isRow={false}>
        <MiniHeader>
          <StyledText>{longText}</StyledText>
        </MiniHeader>
      </Piece>
      <Piece name="MiniFooter" isRow={false}>
        <MiniFooter>
          <StyledText>{longText}</StyledText>
        </MiniFooter>
      </Piece>
      <Piece name="SolutionsToggleFooter" isRow={false}>
        <SolutionsToggleFooter value={isOpen} onPress={setOpen} />
        <SolutionsToggleFooter label="MOSTRAR GABARITO E RESOLUÇÃO" value={isOpen} onPress={setOpen} />
      </Piece>
      <Piece name="ChapterHelpButton">
        <ChapterHelpButton onPress={nothing} />
        <ChapterHelpButton withLabel={false} onPress={nothing} />
      </Piece>
      <Piece name="HeaderWithIconAndBottomSeparator" isRow={false}>
        <HeaderWithIconAndBottomSeparator {...header} color={colors.BLUE} />
      </Piece>
      <Piece name="RoundedBoxWithTitle" isRow={false}>
        <RoundedBoxWithTitle
          color={BoxColors.MAIN_LIGHT_BLUE}
          title={
            <>
              <HeaderWithIcon {...header} color={colors.NEUTRAL_XXDARK} iconColor={BoxColors.MAIN_BLUE} />
              <DEPRECATED_TextButton text="OCULTAR RESOLUÇÃO" textColor={BoxColors.MAIN_BLUE} onPress={nothing} />
            </>
          }
        >
          <StyledText>{longText}</StyledText>
        </RoundedBoxWithTitle>
        <RoundedBoxWithTitle
          color={BoxColors.MAIN_LIGHT_BLUE}
          title={<HeaderWithIcon {...header} color={colors.BLUE} />}
        />
      </Piece>
      <Piece name="TextAnswerFooter" isRow={false}>
        <Footer name="plain" />
        <Footer name="practice" toggleEditButtonAlwaysEnabled toggleEditButtonTexts={practiceTexts} />
      </Piece>
    </Provider>
  );
}

/**
 * Partial lets a sample name just the props it wants to show; Footer itself fills in the place,
 * the text and the callbacks.
 */
type FooterProps = { name: string } & Partial<Parameters<typeof TextAnswerFooter>[0]>;

function Footer({ name, ...props }: FooterProps) {
  // Null stands for an answer not yet written. Each Footer has its own text, so typing in "plain"
  // leaves "practice" as it was.
  const [text, setText] = useState<string | null>(null);
  // The sample's props are spread first, so the place, text and handlers below win over anything
  // of the same name.
  return (
    <TextAnswerFooter
      {...props}
      place={name}
      initialAnswerText={text}
      onAnswerTextChange={setText}
      onAnswerTextChangeFinished={nothing}
      onChapterHelpButtonPress={nothing}
    />
  );
}
