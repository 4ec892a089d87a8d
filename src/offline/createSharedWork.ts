/** Whoever asks for work that is under way gets its promise. */
export function createSharedWork<Key, Result>() {
  const underWay = new Map<Key, Promise<Result>>();
  return (key: Key, run: () => Promise<Result>): Promise<Result> => {
    const known = underWay.get(key);
    if (known) return known;
    const work = run().finally(() => underWay.delete(key));
    underWay.set(key, work);
    return work;
  };
}
