import { createRequestQueue } from './requestQueue';

test('runs one task at a time in the order given, also after a failure', async () => {
  const steps: string[] = [];
  const inQueue = createRequestQueue();
  const task = (name: string, ms: number) => async () => {
    steps.push(`${name} starts`);
    await new Promise((resolve) => setTimeout(resolve, ms));
    steps.push(`${name} ends`);
    if (name === 'a') throw new Error(name);
    return name;
  };
  const results = await Promise.allSettled([inQueue(task('a', 5)), inQueue(task('b', 1)), inQueue(task('c', 0))]);
  expect(results.map(({ status }) => status)).toEqual(['rejected', 'fulfilled', 'fulfilled']);
  expect(steps).toEqual(['a starts', 'a ends', 'b starts', 'b ends', 'c starts', 'c ends']);
});
