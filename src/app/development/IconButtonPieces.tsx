import { colors } from '@/common/styles/colors';
import * as buttons from '@/ui/buttons';
import * as iconButtons from '@/ui/buttons/iconButtons';
import { Piece, StyledText } from './Piece';

const rotate = { onPhotoRotationChange() {} };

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
      <buttons.CloseButton color={colors.NEUTRAL_XDARK} />
      <buttons.CloseButton color={colors.NEUTRAL_XDARK} disabled />
    </Piece>
    <Piece name="MoreOptionsButton">
      <buttons.MoreOptionsButton size="small" />
      <buttons.MoreOptionsButton size="medium" expanded />
      <buttons.MoreOptionsButton size="large" disabled />
    </Piece>
    <Piece name="ReportProblemButton">
      <buttons.ReportProblemButton color={colors.BLUE_TWO} />
      <buttons.ReportProblemButton color={colors.BLUE_TWO} label="Reportar" />
    </Piece>
    <Piece name="LabeledRefreshButton">
      <StyledText>Nada em telefones</StyledText>
      <buttons.LabeledRefreshButton onClick={() => {}} isRefreshing />
    </Piece>
    <Piece name="ImageRotateButton">
      <buttons.ImageRotateButton rotationSide="LEFT" {...rotate} />
      <buttons.ImageRotateButton rotationSide="RIGHT" {...rotate} />
    </Piece>
  </>
);
