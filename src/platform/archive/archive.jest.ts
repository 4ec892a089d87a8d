import { readBytes, writeBytes } from '@/platform/files/files.jest';
import { createUnpack } from './createUnpack';

export const unpack = createUnpack(readBytes, writeBytes);
