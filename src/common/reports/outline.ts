import { leaveSites } from './leaveSites';

/** Texts under these names are the app's own words, and whoever mends a fault needs them whole. */
const ownWords =
  /^(?:context|method|level|referrer|componentStack|errorInfo|lastFetchError|resourceName|eventLoggerMethodName)$|(?:kind|type|status|tab|tabKey|screen)$/i;
const ids = /^ids?$|Ids?$|_ids?$/;
/** Values with these names are hidden, even if they are numbers: they open an account, or a shared file. */
const secrets = /token|password|secret|code|^file_?ids?$/i;

const mostParts = 200;

/**
 * Keeps only what may leave the app: keys, ids, numbers and flags, the site of an address, the length of other texts.
 * It stops after some parts, since props may hold whole chapters, or objects that contain themselves.
 */
export function outline(value: Record<string, unknown>): Record<string, unknown>;
export function outline(value: unknown): unknown;
export function outline(value: unknown): unknown {
  let parts = 0;

  function describe(part: unknown, name = ''): unknown {
    parts++;
    if (secrets.test(name)) return '<secret>';
    if (typeof part === 'string') return describeText(part, name);
    if (typeof part === 'function') return '<function>';
    if (typeof part !== 'object' || part === null) return part;
    if (part instanceof Error) return part.name;
    // What stands in a list is judged by the name of the list.
    if (Array.isArray(part)) return describeEach(part, (item) => describe(item, name));
    return Object.fromEntries(describeEach(Object.entries(part), ([key, own]) => [key, describe(own, key)]));
  }

  function describeEach<Item, Result>(items: Item[], read: (item: Item) => Result): Result[] {
    const described: Result[] = [];
    for (const item of items) {
      if (parts >= mostParts) break;
      described.push(read(item));
    }
    return described;
  }

  return describe(value);
}

function describeText(text: string, name: string): string {
  if (ownWords.test(name)) return leaveSites(text);
  if (ids.test(name) && /^[\w:.-]{0,64}$/.test(text)) return text;
  return /^\s*[a-z][\w+.-]*:\/\/\S*\s*$/i.test(text) ? leaveSites(text) : `<${text.length} letters>`;
}
