import { follow } from '@/platform/follow';
import type { Stop } from '@/platform/listeners';
import { line, moved } from '@/platform/pretend/pretend';
import type { NetworkKind } from './connectivity';

export const kind = async (): Promise<NetworkKind> => line.kind;

export const watchKind = (run: (kind: NetworkKind) => void): Stop => follow(kind, moved.network.add, run);
