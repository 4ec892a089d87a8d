export const isPage = (body: string) => /^\s*<[!a-z]/i.test(body);

/**
 * A web filter, a hotel's login or a maintenance page may speak in place of a service, and say that all is well, or that
 * something is forbidden or gone. What was sent has not arrived then: it fails as on a line that broke.
 */
export function refusePage(body: string) {
  if (isPage(body)) throw new TypeError('Network request failed');
}

/** The same for a reply that is still to be read. */
export async function refusePageReply(reply: Response) {
  if (reply.headers.get('Content-Type')?.startsWith('text/html')) refusePage(await reply.clone().text());
}
