import type { ComponentType } from 'react';
import type { Cell } from '@/model/records/chapter';
import type { CellLook, CellTable, CellType } from './CellLook';
import { ExternalLinkCell } from './ExternalLinkCell';
import { GlossaryCellRenderer } from './GlossaryCellRenderer';
import { H2HeaderCell, H3HeaderCell, H4HeaderCell } from './headerCells';
import { ArrowListCell, BulletListCell, NumericListCell } from './listCells';
import { DividerCell, GalleryCell, ImageCell, VideoCell } from './mediaCells';
import { QuoteCell } from './QuoteCell';
import { TeacherTipCell } from './TeacherTipCell';
import { BaseTextCell, BibliographicReferenceCell, HTMLCell, PoetryCell, TextCell, TitleCell } from './textCells';

/** A kind of cell without a row isn't drawn. An H1 heading leaves only a gap, except in the box `section_title`. */
const cellTable: CellTable = {
  ArrowListCell,
  BaseTextCell,
  BibliographicReferenceCell,
  BulletListCell,
  DividerCell,
  ExternalLinkCell,
  GalleryCell,
  GlossaryCell: GlossaryCellRenderer,
  H1HeaderCell: () => null,
  H2HeaderCell,
  H3HeaderCell,
  H4HeaderCell,
  HTMLCell,
  ImageCell,
  NumericListCell,
  PoetryCell,
  QuoteCell,
  TeacherTipCell,
  TextCell,
  TitleCell,
  VideoCell,
};

type AnyCellComponent = ComponentType<{ cell: Cell; look: CellLook }>;

/** What draws a kind of cell: the box's own way comes first. */
export const getCellComponent = (type: CellType, { cells }: CellLook) =>
  (cells?.[type] ?? cellTable[type]) as AnyCellComponent | undefined;
