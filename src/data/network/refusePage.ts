/**
 * A web filter or a maintenance page may speak in place of a service, and say that all is well. What was sent has not
 * arrived then: it fails as on a line that broke.
 */
export function refusePage(body: string) {
  if (/^\s*<(!doctype|html)\b/i.test(body)) throw new TypeError('Network request failed');
}

/** The same for a reply that is still to be read. */
export async function refusePageReply(reply: Response) {
  if (reply.headers.get('Content-Type')?.startsWith('text/html')) refusePage(await reply.clone().text());
}
