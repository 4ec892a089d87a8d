export const parentOf = (path: string): string => path.slice(0, path.lastIndexOf('/'));

export const nameOf = (path: string): string => path.slice(path.lastIndexOf('/') + 1);

/** Whoever loads an address decodes it, so these signs in a file's name must stand for themselves. */
export const encodePath = (path: string): string => path.replace(/[%#?]/g, encodeURIComponent);

export function decodePath(text: string): string {
  try {
    return decodeURIComponent(text);
  } catch {
    // A "%" that stands for itself.
    return text;
  }
}

/** What the file packages take. Android reads what stands before a ":" as a scheme. */
export const uriOf = (path: string): string => `file://${encodeURI(path).replace(/[#?:]/g, encodeURIComponent)}`;
