import { readdirSync } from 'node:fs';
import { join } from 'node:path';

const files = readdirSync(__dirname, { recursive: true, encoding: 'utf8' }).filter(
  (name) => name.endsWith('.ts') && !name.endsWith('.test.ts'),
);

test('each file can be the first one loaded', () => {
  const failed = files.flatMap((name) => {
    try {
      jest.isolateModules(() => void require(join(__dirname, name)));
      return [];
    } catch (error) {
      return `${name}: ${error}`;
    }
  });
  expect(files.length).toBeGreaterThan(100);
  expect(failed).toEqual([]);
});
