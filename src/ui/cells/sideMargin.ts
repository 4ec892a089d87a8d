import { memoize } from 'es-toolkit';
import { StyleSheet } from 'react-native';
import { layoutConstants } from '@/common/styles/layoutConstants';
import { getSideScale } from '@/common/styles/ScalableStyleSheet';
import type { CellLook } from './CellLook';

/** Cells with the same margin share one style: a page has hundreds of them. */
const getSides = memoize((margin: number) => StyleSheet.create({ sides: { marginHorizontal: margin } }).sides);

export const getSideMargin = ({ scale, sideMargin = layoutConstants.DEFAULT_CONTENT_MARGIN }: CellLook) =>
  getSides(Math.floor(sideMargin * getSideScale(scale)));
