export const isPage = (body: string) => /^\s*<[!a-z]/i.test(body);

/**
 * Fails for a web page as for a broken connection. A web filter, a hotel's login or a maintenance page may answer in
 * place of a service, with any status: then the request has not arrived there.
 */
export function refusePage(body: string) {
  if (isPage(body)) throw new TypeError('Network request failed');
}

/** The same for a reply that is still to be read. */
export async function refusePageReply(reply: Response) {
  if (reply.headers.get('Content-Type')?.startsWith('text/html')) refusePage(await reply.clone().text());
}
