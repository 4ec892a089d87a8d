export const parentOf = (path: string): string => path.slice(0, path.lastIndexOf('/'));

export const nameOf = (path: string): string => path.slice(path.lastIndexOf('/') + 1);

/** Encodes the signs of a file's name that have a meaning in addresses. Whoever loads the address decodes them. */
export const encodePath = (path: string): string => path.replace(/[%#?]/g, encodeURIComponent);

export function decodePath(text: string): string {
  try {
    return decodeURIComponent(text);
  } catch {
    // The text was not encoded: its "%" is a plain sign.
    return text;
  }
}

/** A file's address for native packages. Even ":" is encoded: Android reads what stands before it as a scheme. */
export const uriOf = (path: string): string => `file://${encodeURI(path).replace(/[#?:]/g, encodeURIComponent)}`;
