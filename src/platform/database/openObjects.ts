import { mapValues } from 'es-toolkit';
import { type Found, FoundRows } from './foundRows';
import { type AnyTable, quote, type Sql, type Table, toStored } from './objectTable';

export type Database = {
  /** The records that have all the values in `equal`. An undefined value finds those that lack the field. */
  find<T>(table: Table<T>, equal?: Partial<T>): Found<T>;
  /** Undone as a whole when `change` throws. A write inside another is part of the outer one. */
  write(change: () => void): void;
  /** Fields not given keep their values. */
  save<T>(table: Table<T>, fields: Partial<T>): void;
  /** Fields not given are absent afterwards, or have their default. */
  replace<T>(table: Table<T>, record: T): void;
  remove<T>(found: Found<T>): void;
};

export type Setup = {
  version: number;
  tables: readonly AnyTable[];
  /**
   * Runs after new fields were added. In older records a new field has its default. Without a default it is absent if
   * it is optional, else 0 or "". Fields that the tables no longer have can still be read.
   */
  migrate?(from: number, db: Database): void;
};

/** The file cannot be read, now or later: it is damaged, or a newer version of the app made it. */
export const isRefused = (error: unknown) => /not a database|malformed|is damaged|newer than/i.test(String(error));

const zero = { text: '', int: 0, bool: 0, date: 0 };

/** Makes missing tables, fields and indexes. The columns have no type, so each value is stored as it is given. */
function updateTable(sql: Sql, { name, key, fields }: AnyTable): void {
  const table = quote(name);
  const column = (field: string) => quote(field) + (field === key ? ' PRIMARY KEY NOT NULL' : '');
  sql.run(`CREATE TABLE IF NOT EXISTS ${table} (${Object.keys(fields).map(column).join(', ')})`, []);

  const present = new Set(sql.all(`PRAGMA table_info(${table})`, []).map((info) => info.name));
  for (const [field, { kind, optional, indexed, default: first }] of Object.entries(fields)) {
    if (!present.has(field)) {
      sql.run(`ALTER TABLE ${table} ADD COLUMN ${quote(field)}`, []);
      const value = toStored({ name, fields }, field, first ?? (optional ? undefined : zero[kind]));
      sql.run(`UPDATE ${table} SET ${quote(field)} = ?`, [value]);
    }
    if (indexed) {
      sql.run(`CREATE INDEX IF NOT EXISTS ${quote(`${name} by ${field}`)} ON ${table} (${quote(field)})`, []);
    }
  }
}

/** A database of plain records over SQL. */
export function openObjects(sql: Sql, { version, tables, migrate }: Setup): Database {
  let writing = false;

  function put(table: AnyTable, given: Record<string, unknown>): void {
    if (!writing) throw new Error(`${table.name} was changed outside a write`);
    const name = quote(table.name);
    const fields = Object.keys(table.fields);
    if (table.key !== undefined) {
      const set = fields.filter((field) => field in given);
      const changed = sql.run(
        `UPDATE ${name} SET ${set.map((field) => `${quote(field)} = ?`).join(', ')} WHERE ${quote(table.key)} = ?`,
        [...set, String(table.key)].map((field) => toStored(table, field, given[field])),
      );
      if (changed) return;
    }
    sql.run(
      `INSERT INTO ${name} (${fields.map(quote).join(', ')}) VALUES (${fields.map(() => '?').join(', ')})`,
      fields.map((field) => toStored(table, field, given[field])),
    );
  }

  const db: Database = {
    find: (table, equal = {}) => FoundRows.matching(sql, table, equal),
    write(change) {
      if (writing) return change();
      writing = true;
      try {
        sql.transaction(change);
      } finally {
        writing = false;
      }
    },
    save: (table, fields) => put(table, { ...fields }),
    replace: (table, record) => put(table, { ...mapValues(table.fields, () => undefined), ...record }),
    remove(found) {
      if (!writing) throw new Error('Records were removed outside a write');
      if (found instanceof FoundRows) found.remove();
    },
  };

  const [check] = sql.all('PRAGMA quick_check(1)', []);
  if (check && !Object.values(check).includes('ok')) throw new Error('The database is damaged');
  const from = Number(sql.all('PRAGMA user_version', [])[0]?.user_version);
  if (from > version) throw new Error(`The database has version ${from}, newer than ${version}`);
  if (from < version) {
    db.write(() => {
      for (const table of tables) updateTable(sql, table);
      if (from > 0) migrate?.(from, db);
      sql.run(`PRAGMA user_version = ${version}`, []);
    });
  }
  return db;
}
