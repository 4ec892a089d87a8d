type Answer = (request: Request) => Promise<Response>;

const page = '<!DOCTYPE html><title>Erro</title><h1>O servidor não pôde atender ao seu pedido.</h1>';
const momentInUtc = /^\d{4}-\d\d-\d\dT[\d:.]+Z$/;

/** Leaves out empty fields, but no item of a list and no empty reply. Times lose the "Z" that names their zone. */
function writePlainly(key: string, value: unknown) {
  if (typeof value === 'string' && momentInUtc.test(value)) return value.slice(0, -1);
  const isField = key !== '' && Number.isNaN(Number(key));
  return isField && (value === null || value === '') ? undefined : value;
}

/** The same answers as most servers would give them. They send a page of their own with each 404 and 5xx. */
export const plainly =
  (answer: Answer): Answer =>
  async (request) => {
    const reply = await answer(request);
    const { headers, status } = reply;
    if (status === 404 || status >= 500) {
      return new Response(page, { status, headers: { 'Content-Type': 'text/html; charset=utf-8' } });
    }
    // GraphQL leaves nothing out that was asked for.
    if (headers.get('Content-Type') !== 'application/json' || request.url.endsWith('/graphql')) return reply;
    return new Response(JSON.stringify(JSON.parse(await reply.text(), writePlainly)), { status, headers });
  };
