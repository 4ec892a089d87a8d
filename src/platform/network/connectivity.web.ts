import { follow } from '@/platform/follow';
import type { Stop } from '@/platform/listeners';
import { line, moved } from '@/platform/pretend/pretend';
import type { NetworkKind } from './connectivity';

export const kind = async (): Promise<NetworkKind> => line.kind;

export const watchOnline = (run: (online: boolean) => void): Stop =>
  follow(
    async () => line.kind !== 'none',
    (tell) => moved.network.add((now) => tell(now !== 'none')),
    run,
  );
