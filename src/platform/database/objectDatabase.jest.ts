import { mkdirSync, rmSync } from 'node:fs';
import Sqlite from 'better-sqlite3';
import { folders } from '@/platform/files/files.jest';
import { plain } from '@/platform/pretend/pretendFolder';
import * as run from '@/platform/pretend/pretendRun';
import { type Database, openObjects, type Setup } from './openObjects';

const folder = `${folders.documents}/SQLite`;

export { isRefused } from './openObjects';

export function open(name: string, setup: Setup): Database {
  mkdirSync(folder, { recursive: true });
  const file = plain(() => new Sqlite(`${folder}/${name}`));
  const stop = run.restarted.add(() => {
    file.close();
    stop();
  });

  try {
    plain(() => file.pragma('synchronous = OFF'));
    return openObjects(
      {
        all: (sql, values) => {
          run.lookNow();
          return plain(() => file.prepare<unknown[], Record<string, unknown>>(sql).all(...values));
        },
        run: (sql, values) => {
          run.lookNow();
          return plain(() => file.prepare(sql).run(...values).changes);
        },
        transaction(work) {
          run.lookNow();
          file.exec('BEGIN');
          try {
            work();
            run.writeNow(`write database ${name}`, () => void file.exec('COMMIT'));
          } catch (error) {
            if (file.inTransaction) file.exec('ROLLBACK');
            throw error;
          }
        },
      },
      setup,
    );
  } catch (error) {
    stop();
    file.close();
    throw error;
  }
}

export const remove = (name: string): void => rmSync(`${folder}/${name}`);
