import { createUnpack } from './createUnpack';
import { readFile, writeFile } from './files.web';

export const unpack = createUnpack(
  async (path) => new Uint8Array(await (await readFile(path)).arrayBuffer()),
  writeFile,
);
