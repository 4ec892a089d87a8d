import type { NetworkKind } from './connectivity';
import { follow } from './follow';
import type { Stop } from './listeners';
import { line, moved } from './pretend';

export const kind = async (): Promise<NetworkKind> => line.kind;

export const watchOnline = (run: (online: boolean) => void): Stop =>
  follow(
    async () => line.kind !== 'none',
    (tell) => moved.network.add((now) => tell(now !== 'none')),
    run,
  );
