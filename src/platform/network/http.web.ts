import { line, noNetwork } from '@/platform/pretend/pretend';

/** As on a phone, a reply is complete when it is handed over: a connection that breaks halfway fails the request. */
export async function send(request: string | Request, init?: RequestInit): Promise<Response> {
  const given = init?.signal ?? (typeof request === 'string' ? undefined : request.signal);
  const { signal: cut } = line.cut;
  try {
    const reply = await fetch(request, { ...init, signal: given ? AbortSignal.any([given, cut]) : cut });
    await reply.clone().arrayBuffer();
    return reply;
  } catch (error) {
    throw given?.aborted ? error : noNetwork();
  }
}

type ReplyInit = { status: number; headers?: [string, string][]; url: string };

export function makeReply(body: string, { status, headers, url }: ReplyInit): Response {
  // The standard constructor takes no address, and refuses a 304 with a text.
  return Object.defineProperties(new Response(body, { headers }), {
    status: { value: status },
    ok: { value: status >= 200 && status < 300 },
    url: { value: url },
    clone: { value: () => makeReply(body, { status, headers, url }) },
  });
}

export const formFields = (form: FormData): [name: string, value: unknown][] => [...form.entries()];
