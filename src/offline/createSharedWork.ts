/** If the work for a key is already under way, a second caller gets the same promise. */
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
