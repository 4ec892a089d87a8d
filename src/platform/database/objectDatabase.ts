import { deleteDatabaseSync, openDatabaseSync } from 'expo-sqlite';
import { type Database, openObjects, type Setup } from './openObjects';

export type { Found } from './foundRows';
export type { Table } from './objectTable';
export { type Database, isRefused, type Setup } from './openObjects';

/** Opens a database on phones and in browsers: `expo-sqlite` works on both. */
export function open(name: string, setup: Setup): Database {
  const file = openDatabaseSync(name);
  try {
    return openObjects(
      {
        run: (sql, values) => file.runSync(sql, values).changes,
        all: (sql, values) => file.getAllSync(sql, values),
        transaction: (work) => file.withTransactionSync(work),
      },
      setup,
    );
  } catch (error) {
    file.closeSync();
    throw error;
  }
}

/** Deletes a database that is not open. */
export const remove = (name: string): void => deleteDatabaseSync(name);
