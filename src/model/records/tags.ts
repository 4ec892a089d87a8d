/** A label of the organisation: a school unit, a school year, a class or a shift. */
export interface TagData {
  id: string;
  name: string;
  kindId: string;
}

export interface TagKind {
  id: string;
  name: string;
}
