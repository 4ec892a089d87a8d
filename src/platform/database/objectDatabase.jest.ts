import { mkdirSync } from 'node:fs';
import Sqlite from 'better-sqlite3';
import { folders } from '@/platform/files/files.jest';
import { plain } from '@/platform/pretend/pretendFolder';
import * as run from '@/platform/pretend/pretendRun';
import { type Database, openObjects, type Setup } from './openObjects';

export function open(name: string, setup: Setup): Database {
  const folder = `${folders.documents}/SQLite`;
  mkdirSync(folder, { recursive: true });
  const file = new Sqlite(`${folder}/${name}`);
  file.pragma('synchronous = OFF');
  const stop = run.restarted.add(() => {
    file.close();
    stop();
  });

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
}
