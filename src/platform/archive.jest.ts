import { createUnpack } from './createUnpack';
import { readBytes, writeBytes } from './files.jest';

export const unpack = createUnpack(readBytes, writeBytes);
