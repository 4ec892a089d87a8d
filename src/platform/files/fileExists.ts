/*
 * Tells whether a file, and not a folder, stands at an address.
 */
import { look, pathOf } from './files';

export async function fileExists(address: string): Promise<boolean> {
  const found = await look(pathOf(address));
  return found !== null && !found.isFolder;
}
