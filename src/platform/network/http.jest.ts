import { line, noNetwork } from '@/platform/pretend/pretend';

export { formFields, makeReply } from './http.web';

/** Requests go to the school that `device.school` has set. Without one there is no connection. */
export async function send(request: string | Request, init?: RequestInit): Promise<Response> {
  const sent = new Request(request, init);
  const stop = AbortSignal.any([sent.signal, line.cut.signal]);
  const stopped = new Promise<never>((_, reject) => {
    const fail = () => reject(sent.signal.aborted ? sent.signal.reason : noNetwork());
    if (stop.aborted) fail();
    else stop.addEventListener('abort', fail);
  });
  const answered = async () => {
    if (!line.school) throw noNetwork();
    const reply = await line.school(sent);
    return reply.url ? reply : Object.defineProperty(reply, 'url', { value: sent.url });
  };
  return stop.aborted ? stopped : Promise.race([stopped, answered()]);
}
