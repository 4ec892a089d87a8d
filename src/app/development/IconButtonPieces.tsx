/*
 * Shows the kit's icon buttons in their usual variants: plain, coloured, labelled and disabled.
 * The first group is not written out by hand but made from the exports of the iconButtons module,
 * so a button added there appears here by itself. The others take props of their own and are
 * listed one by one.
 */
import { colors } from '@/common/styles/colors';
import { CloseButton } from '@/kit/buttons/CloseButton';
import { ImageRotateButton } from '@/kit/buttons/ImageRotateButton';
import * as iconButtons from '@/kit/buttons/iconButtons';
import { LabeledRefreshButton } from '@/kit/buttons/LabeledRefreshButton';
import { MoreOptionsButton } from '@/kit/buttons/MoreOptionsButton';
import { ReportProblemButton } from '@/kit/buttons/ReportProblemButton';
import { Piece, StyledText } from './Piece';

const rotate = { onPhotoRotationChange() {} };

/**
 * Whatever iconButtons exports at run time gets drawn as a component, so a helper function or
 * constant exported there would end up here as a tag too. The export's name becomes the name of
 * its Piece, and the page's test looks for 'TrashButton' by it.
 */
export const IconButtonPieces = () => (
  <>
    {Object.entries(iconButtons).map(([name, IconButton]) => (
      <Piece key={name} name={name} onDark>
        <IconButton />
        <IconButton color={colors.GOLD} size={32} text="Texto" />
        <IconButton disabled />
        <IconButton disabled disabledColor={colors.NEUTRAL_DARKEST} text="Inativo" />
      </Piece>
    ))}
    <Piece name="CloseButton">
      <CloseButton color={colors.NEUTRAL_XDARK} />
      <CloseButton color={colors.NEUTRAL_XDARK} disabled />
    </Piece>
    <Piece name="MoreOptionsButton">
      <MoreOptionsButton size="small" />
      <MoreOptionsButton size="medium" expanded />
      <MoreOptionsButton size="large" disabled />
    </Piece>
    <Piece name="ReportProblemButton">
      <ReportProblemButton color={colors.BLUE_TWO} />
      <ReportProblemButton color={colors.BLUE_TWO} label="Reportar" />
    </Piece>
    <Piece name="LabeledRefreshButton">
      <StyledText>Nada em telefones</StyledText>
      <LabeledRefreshButton onClick={() => {}} isRefreshing />
    </Piece>
    <Piece name="ImageRotateButton">
      <ImageRotateButton rotationSide="LEFT" {...rotate} />
      <ImageRotateButton rotationSide="RIGHT" {...rotate} />
    </Piece>
  </>
);
