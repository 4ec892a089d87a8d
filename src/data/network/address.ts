type Value = string | number | boolean | null | undefined;

/** Ids come from links and printed codes too: one that is no plain segment would choose another endpoint. */
function pathSegment(id: string | number): string {
  const text = String(id);
  if (text === '' || text === '.' || text === '..') throw new Error(`"${text}" cannot stand in an address`);
  return encodeURIComponent(text);
}

/** path`/syllabi/${id}/export` writes each value as one encoded segment. */
export const path = (texts: TemplateStringsArray, ...ids: (string | number)[]) =>
  String.raw({ raw: texts }, ...ids.map(pathSegment));

/** The query with its "?", in the order given; values that are undefined are left out. */
export function query(values: Record<string, Value>): string {
  const parts = Object.entries(values)
    .filter(([, value]) => value !== undefined)
    .map(([name, value]) => `${name}=${encodeURIComponent(String(value))}`);
  return parts.length ? `?${parts.join('&')}` : '';
}

/** Whether the address lies under the base: same origin, whole path segments. */
export function isUnder(base: string, address: string): boolean {
  try {
    const [parent, child] = [new URL(base), new URL(address)];
    const folder = parent.pathname.replace(/\/$/, '');
    return child.origin === parent.origin && (child.pathname === folder || child.pathname.startsWith(`${folder}/`));
  } catch {
    return false;
  }
}
