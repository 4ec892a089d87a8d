import type { Correct } from './content/chapterArchive';
import { plainly } from './plainly';

/** How the school misbehaves for a test. */
export type Fault = {
  /** Part of the path, such as "/homeworks/". */
  path: string;
  method?: string;
  /** How often; every time when left out. */
  times?: number;
} & (
  | { kind: 'slow'; ms: number }
  | { kind: 'held'; until: Promise<void> }
  | { kind: 'fail'; status: number; body?: unknown }
  /** The school does what it was asked, but the connection breaks before the reply. */
  | { kind: 'lose reply' }
  /** Whoever asks for a part of a file gets all of it. */
  | { kind: 'send whole' }
  /** The connection breaks at once, and the request reaches the school later. */
  | { kind: 'land late'; ms: number }
  | { kind: 'refuse connection' }
  | { kind: 'never answer' }
);

export type Received = { method: string; address: string; headers: Record<string, string> };

const wait = (ms: number) => new Promise<void>((resolve) => setTimeout(resolve, ms));

/** What a phone's `fetch` throws when the connection breaks. */
export class BrokenLine extends TypeError {
  constructor() {
    super('Network request failed');
  }
}

const never = (signal: AbortSignal) =>
  new Promise<never>((_, reject) => {
    signal.addEventListener('abort', () => reject(new BrokenLine()), { once: true });
  });

export const createControl = (publishAgain: (chapterId: string, correct?: Correct) => void) => {
  let faults: Fault[] = [];
  let received: Received[] = [];
  let isPlain = false;

  const nextFault = ({ method, url }: Request): Fault | undefined => {
    const fault = faults.find((one) => url.includes(one.path) && (!one.method || one.method === method));
    if (fault?.times !== undefined) {
      fault.times -= 1;
      if (fault.times <= 0) faults = faults.filter((one) => one !== fault);
    }
    return fault;
  };

  return {
    /** The authors publish a chapter again, while devices hold its last version. */
    publishAgain,

    /** The next requests that match go wrong like this. */
    fault: (fault: Fault) => {
      faults.push({ ...fault });
    },
    /** The next requests that match wait until the returned function is called. */
    hold: (matching: Pick<Fault, 'path' | 'method' | 'times'>) => {
      let letGo = () => {};
      const until = new Promise<void>((resolve) => {
        letGo = resolve;
      });
      faults.push({ ...matching, kind: 'held', until });
      return letGo;
    },
    /** From now on replies lack what most servers leave out, such as empty fields. */
    answerPlainly: () => {
      isPlain = true;
    },
    /** Ends all faults, and forgets which requests have come. */
    clear: () => {
      faults = [];
      received = [];
      isPlain = false;
    },
    received: (path = '') => received.filter(({ address }) => address.includes(path)),

    /** Lets a request through to `answer`, or not, as the faults say. */
    pass: async (request: Request, answerKindly: (request: Request) => Promise<Response>): Promise<Response> => {
      const answer = isPlain ? plainly(answerKindly) : answerKindly;
      // So many requests are enough for any test, and a long day of use must not fill the memory.
      if (received.length > 5000) received = [];
      received.push({ method: request.method, address: request.url, headers: Object.fromEntries(request.headers) });
      const fault = nextFault(request);
      switch (fault?.kind) {
        case undefined:
          return answer(request);
        case 'slow':
          await wait(fault.ms);
          return answer(request);
        case 'held':
          await fault.until;
          return answer(request);
        case 'fail':
          return new Response(JSON.stringify(fault.body ?? { error: 'pretended_fault' }), {
            status: fault.status,
            headers: { 'Content-Type': 'application/json' },
          });
        case 'send whole': {
          const { method, headers } = request;
          const others = [...headers].filter(([name]) => name !== 'range');
          return answer(new Request(request.url, { method, headers: others }));
        }
        case 'lose reply':
          await answer(request);
          throw new BrokenLine();
        case 'land late': {
          // The body must be read while the connection still stands.
          const body = request.body ? await request.arrayBuffer() : undefined;
          const { method, headers } = request;
          wait(fault.ms).then(() => answer(new Request(request.url, { method, headers, body })));
          throw new BrokenLine();
        }
        case 'refuse connection':
          throw new BrokenLine();
        case 'never answer':
          return never(request.signal);
      }
    },
  };
};
