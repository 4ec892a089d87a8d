/*
 * Shows the kit's page headers side by side, from the bare BaseHeader to the toolbar, with short
 * titles, long ones and different alignments and colours. It holds no state: the samples are
 * fixed, and two ready-made icon buttons are shared among them.
 */
import { colors } from '@/common/styles/colors';
import { BackButton, HelpButton } from '@/kit/buttons/iconButtons';
import { BaseHeader } from '@/kit/headers/BaseHeader';
import { EscapableView } from '@/kit/headers/EscapableView';
import { Header } from '@/kit/headers/Header';
import { ToolbarHeader } from '@/kit/headers/ToolbarHeader';
import { TopLevelPageHeader } from '@/kit/headers/TopLevelPageHeader';
import { longText, Piece, StyledText } from './Piece';

/**
 * A React element is just a description, so this one can stand in several headers at once and each
 * place mounts its own button. It has no onPress here.
 */
const back = <BackButton color={colors.NEUTRAL_XDARK} />;
const help = <HelpButton color={colors.NEUTRAL_XDARK} />;

/**
 * Takes no props, although KitPage hands a fontScale to whichever group it draws; these headers
 * leave it unused. The longText titles show what a header does when its text has no room beside
 * the icons.
 */
export const HeaderPieces = () => (
  <>
    <Piece name="BaseHeader" isRow={false}>
      <BaseHeader withBottomBorder>
        <StyledText>Qualquer conteúdo</StyledText>
      </BaseHeader>
    </Piece>
    <Piece name="Header" isRow={false}>
      <Header withBottomBorder>Só o título</Header>
      <Header leftComponent={back} rightComponent={help} withBottomBorder>
        {longText}
      </Header>
      <Header align="center" rightComponent={help} bgColor={colors.LIGHT_BLUE}>
        No meio
      </Header>
      <Header align="left" leftComponent={back} bgColor={colors.DARK_BLUE} textColor={colors.NEUTRAL_LIGHTEST}>
        À esquerda
      </Header>
    </Piece>
    <Piece name="EscapableView" isRow={false}>
      <EscapableView buttonType="back">
        <StyledText>O conteúdo da tela</StyledText>
      </EscapableView>
      <EscapableView buttonType="close" backgroundColor={colors.LIGHT_BLUE} buttonColor={colors.BLUE} />
    </Piece>
    <Piece name="TopLevelPageHeader" isRow={false}>
      <TopLevelPageHeader title="Créditos" />
      <TopLevelPageHeader title={longText} leftIcon={back} rightIcon={help} />
    </Piece>
    <Piece name="ToolbarHeader" isRow={false}>
      <ToolbarHeader leftIcon={back} rightIcon={help} />
      <ToolbarHeader align="flex-start" leftIcon={back} rightIcon={help} bgColor={colors.LIGHT_BLUE}>
        <StyledText>{longText}</StyledText>
      </ToolbarHeader>
    </Piece>
  </>
);
