/** The photos of an answer while they are put together. */
export interface PhotoList {
  photoURIs: string[];
  /** -1 if there are no photos. */
  selectedIndex: number;
  /** All that ever stood here, also what the student has taken out. */
  seenURIs: string[];
}

export const startList = (photoURIs: string[]): PhotoList => ({
  photoURIs,
  selectedIndex: photoURIs.length ? 0 : -1,
  seenURIs: photoURIs,
});

const append = (list: PhotoList, uris: string[], selectedIndex: number): PhotoList =>
  uris.length > 0
    ? { photoURIs: [...list.photoURIs, ...uris], selectedIndex, seenURIs: [...list.seenURIs, ...uris] }
    : list;

/** Adds photos, and shows the first one of them. */
export const addPhotos = (list: PhotoList, uris: string[]) => append(list, uris, list.photoURIs.length);

/** Adds what another device has put into the answer meanwhile: else a save would take it out unseen. */
export function followAnswer(list: PhotoList, savedURIs: string[], uploadedURIs: Record<string, string>): PhotoList {
  const seen = new Set(list.seenURIs.flatMap((uri) => [uri, uploadedURIs[uri]]));
  const arrived = savedURIs.filter((uri) => !seen.has(uri));
  return append(list, arrived, Math.max(0, list.selectedIndex));
}

/** Takes out the photo that is shown, and shows the next one, or the new last one. */
export function removePhoto({ photoURIs, selectedIndex, seenURIs }: PhotoList): PhotoList {
  const left = photoURIs.filter((_, index) => index !== selectedIndex);
  return { photoURIs: left, selectedIndex: Math.min(selectedIndex, left.length - 1), seenURIs };
}
