import { readFile, writeFile } from '@/platform/files/files.web';
import { createUnpack } from './createUnpack';

export const unpack = createUnpack(
  async (path) => new Uint8Array(await (await readFile(path)).arrayBuffer()),
  writeFile,
);
