import { cleanHtml } from './htmlUtils';
import { removeAccents } from './stringUtils';

interface SearchDoc<Item> {
  doc: Item;
  /** How many different words each field has, added up. */
  tokenCount: number;
}

/** An indexed word. */
interface Term<Item> {
  length: number;
  /** The records that hold the word. `weights` tells at the same places how much it counts in each. */
  records: SearchDoc<Item>[];
  weights: number[];
}

interface Node<Item> {
  /**
   * Keyed by letter. An object lists digits first, then letters in the order in which they were added. Records with
   * equal scores are found in that order, too.
   */
  next: Record<string, Node<Item>>;
  /** The word that ends here. */
  term?: Term<Item>;
}

/** How much a word counts in each field. */
type Weights<Item> = { readonly [Field in keyof Item]?: number };

export interface TextSearchIndex<Item> {
  root: Node<Item>;
  /** All indexed words, keyed by their text: so each of them is found without a walk from the root. */
  terms: Map<string, Term<Item>>;
  recordCount: number;
}

/** The words of a text, without capitals and accents. */
export function tokenizer(text: unknown): string[] {
  if (typeof text !== 'string') return [];
  const pieces = removeAccents(cleanHtml(text))
    .toLowerCase()
    .split(/[\s-]+/);
  // Signs at both ends go, those inside stay: "d'agua" is one word.
  return pieces.flatMap((piece) => /\w(?:.*\w)?/.exec(piece) ?? []);
}

/** Adds the records to an index that was begun before, if one is given: a long list is indexed in portions. */
export function buildIndex<Item>(
  records: readonly Item[],
  fieldWeights: Weights<Item>,
  begun?: TextSearchIndex<Item>,
): TextSearchIndex<Item> {
  const index = begun ?? { root: { next: {} }, terms: new Map(), recordCount: 0 };
  for (const record of records) add(index, record, fieldWeights);
  return index;
}

function add<Item>(index: TextSearchIndex<Item>, doc: Item, fieldWeights: Weights<Item>) {
  const record = { doc, tokenCount: 0 };
  index.recordCount++;
  for (const field in fieldWeights) {
    const counts = new Map<string, number>();
    for (const token of tokenizer(doc[field])) counts.set(token, (counts.get(token) ?? 0) + 1);
    record.tokenCount += counts.size;
    for (const [token, count] of counts) {
      const { records, weights } = index.terms.get(token) ?? addTerm(index, token);
      const weight = Math.sqrt(count) * (fieldWeights[field] ?? 0);
      const isOfEarlierField = records.at(-1) === record;
      if (!isOfEarlierField) records.push(record);
      weights.push(isOfEarlierField ? (weights.pop() ?? 0) + weight : weight);
    }
  }
}

function addTerm<Item>({ root, terms }: TextSearchIndex<Item>, token: string) {
  let node = root;
  for (const letter of token.split('')) node = node.next[letter] ??= { next: {} };
  const term: Term<Item> = { length: token.length, records: [], weights: [] };
  node.term = term;
  terms.set(token, term);
  return term;
}

/** The words that start with `beginning`. A shorter one comes before longer ones that go on from it. */
function* findSuffixes<Item>({ root }: TextSearchIndex<Item>, beginning: string) {
  const start = beginning.split('').reduce<Node<Item> | undefined>((node, letter) => node?.next[letter], root);
  const waiting = start ? [start] : [];
  for (let node = waiting.pop(); node; node = waiting.pop()) {
    if (node.term) yield node.term;
    waiting.push(...Object.values(node.next).reverse());
  }
}

/** All records with a word of the query, or with one that only begins like it. The best come first. */
export function rank<Item>(index: TextSearchIndex<Item>, query: string): { doc: Item; score: number }[] {
  const tokens = tokenizer(query);
  const found = new Map<SearchDoc<Item>, { score: number; exactHits: number }>();
  for (const token of tokens) {
    for (const { length, records, weights } of findSuffixes(index, token)) {
      const isExact = length === token.length;
      const rarity = 1 + Math.log(index.recordCount / (records.length + 1));
      const likeness = isExact ? 1 : (0.15 * token.length) / length;
      records.forEach((record, at) => {
        const one = found.get(record) ?? { score: 0, exactHits: 0 };
        if (one.score === 0) found.set(record, one);
        one.score += (rarity * likeness * (weights[at] ?? 0)) / Math.sqrt(record.tokenCount);
        one.exactHits += Number(isExact);
      });
    }
  }
  return [...found]
    .map(([{ doc }, { score, exactHits }]) => ({ doc, score: exactHits ? (score * exactHits) / tokens.length : score }))
    .sort((one, other) => other.score - one.score);
}

export const search = <Item>(index: TextSearchIndex<Item>, query: string, { limit }: { limit?: number } = {}) =>
  rank(index, query)
    .slice(0, limit)
    .map(({ doc }) => doc);
