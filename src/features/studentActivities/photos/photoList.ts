/** The photos of an answer while they are put together. */
export interface PhotoList {
  photoURIs: string[];
  /** -1 for none. */
  selectedIndex: number;
}

export const startList = (photoURIs: string[]): PhotoList => ({ photoURIs, selectedIndex: photoURIs.length ? 0 : -1 });

/** The first new one is shown. */
export const addPhotos = (list: PhotoList, uris: string[]): PhotoList =>
  uris.length > 0 ? { photoURIs: [...list.photoURIs, ...uris], selectedIndex: list.photoURIs.length } : list;

/** The next one takes the place of the one that is shown, or the new last one. */
export function removePhoto({ photoURIs, selectedIndex }: PhotoList): PhotoList {
  const left = photoURIs.filter((_, index) => index !== selectedIndex);
  return { photoURIs: left, selectedIndex: Math.min(selectedIndex, left.length - 1) };
}
