import { layoutConstants } from '@/common/styles/layoutConstants';
import type { CellLook } from './CellLook';

export const getSideMargin = ({ scale, sideMargin = layoutConstants.DEFAULT_CONTENT_MARGIN }: CellLook) => ({
  marginHorizontal: Math.floor(sideMargin * scale),
});
