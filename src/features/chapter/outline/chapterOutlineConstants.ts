/** Sizes in points. The line that joins the pages, its bullets and icons are centred below the number of a page. */
export interface OutlineLayout {
  ITEM_PADDING: number;
  ITEM_NUMBER_BORDER_WIDTH: number;
  ITEM_NUMBER_DIAMETER: number;
  /** Between the number and the titles. */
  ITEM_NUMBER_MARGIN_RIGHT: number;
  SUBTITLE_MARKER_DIAMETER: number;
  SECONDARY_TITLES_MARGIN_TOP: number;
}

export const SideBarItemConstants: OutlineLayout = {
  ITEM_PADDING: 24,
  ITEM_NUMBER_BORDER_WIDTH: 1,
  ITEM_NUMBER_DIAMETER: 26,
  ITEM_NUMBER_MARGIN_RIGHT: 12,
  SUBTITLE_MARKER_DIAMETER: 8,
  SECONDARY_TITLES_MARGIN_TOP: 12,
};

export const CoverItemFinalSegmentConstants: OutlineLayout = {
  ...SideBarItemConstants,
  ITEM_NUMBER_DIAMETER: 33,
  ITEM_NUMBER_MARGIN_RIGHT: 16,
  SECONDARY_TITLES_MARGIN_TOP: 24,
};

/** From the middle of the number to the titles. */
export const railOffset = ({ ITEM_NUMBER_DIAMETER, ITEM_NUMBER_MARGIN_RIGHT }: OutlineLayout) =>
  ITEM_NUMBER_DIAMETER / 2 + ITEM_NUMBER_MARGIN_RIGHT;
