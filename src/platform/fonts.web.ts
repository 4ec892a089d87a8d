import { Asset } from 'expo-asset';

/** The browser fetches a file when a text first needs it, and draws that text anew. */
export async function load(files: Record<string, number>): Promise<void> {
  for (const [name, file] of Object.entries(files)) {
    document.fonts.add(new FontFace(name, `url("${Asset.fromModule(file).uri}")`, { display: 'swap' }));
  }
}
