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

/** Kinds without a row take no place. Only one box draws H1 headings, which keep theirs in all others. */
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

/** The box's own way comes first. */
export const getCellComponent = (type: CellType, { cells }: CellLook) =>
  (cells?.[type] ?? cellTable[type]) as AnyCellComponent | undefined;
