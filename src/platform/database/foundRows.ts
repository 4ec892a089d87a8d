import { type AnyTable, fromStored, quote, type Sql, type Stored, type Table, toStored } from './objectTable';

/** The records that a search finds. They are read anew when asked for, and given as copies. */
export type Found<T> = {
  /** Absent values are the lowest. */
  sortedBy(field: keyof T, order: 'up' | 'down'): Found<T>;
  slice(from: number, to?: number): Found<T>;
  count(): number;
  all(): T[];
  first(): T | undefined;
  distinct<F extends keyof T>(field: F): T[F][];
};

// Rows are read in pages, since in browsers a query fails if its result is above 1 MB.
const pageRows = 500;

export class FoundRows<T> implements Found<T> {
  /** `query` gives the table's columns, and the row's number as "#". */
  constructor(
    private readonly sql: Sql,
    private readonly table: Table<T>,
    private readonly query: string,
    private readonly values: Stored[],
  ) {}

  static matching<T>(sql: Sql, table: Table<T>, equal: Partial<T>): FoundRows<T> {
    const schema: AnyTable = table;
    const wanted = Object.entries(equal);
    const where = wanted.map(([name], index) => `${index ? 'AND' : 'WHERE'} ${quote(name)} IS ?`).join(' ');
    return new FoundRows(
      sql,
      table,
      `SELECT rowid AS "#", * FROM ${quote(table.name)} ${where} ORDER BY rowid`,
      wanted.map(([name, value]) => (value === undefined ? null : toStored(schema, name, value))),
    );
  }

  sortedBy(field: keyof T, order: 'up' | 'down'): FoundRows<T> {
    return this.further(`ORDER BY ${quote(field)} ${order === 'up' ? 'ASC' : 'DESC'}, "#"`);
  }

  slice(from: number, to = Number.MAX_SAFE_INTEGER): FoundRows<T> {
    return this.further('LIMIT ? OFFSET ?', [Math.max(to - from, 0), from]);
  }

  count(): number {
    return Number(this.sql.all(`SELECT COUNT(*) AS count FROM (${this.query})`, this.values)[0]?.count);
  }

  all(): T[] {
    const records: T[] = [];
    for (;;) {
      const page = this.slice(records.length, records.length + pageRows).read();
      records.push(...page);
      if (page.length < pageRows) return records;
    }
  }

  first(): T | undefined {
    return this.slice(0, 1).read()[0];
  }

  distinct<F extends keyof T>(field: F): T[F][] {
    const { kind } = this.table.fields[field];
    return this.sql
      .all(`SELECT DISTINCT ${quote(field)} AS value FROM (${this.query})`, this.values)
      .map((row) => fromStored(kind, row.value) as T[F]);
  }

  remove(): void {
    const rows = `SELECT "#" FROM (${this.query})`;
    this.sql.run(`DELETE FROM ${quote(this.table.name)} WHERE rowid IN (${rows})`, this.values);
  }

  private further(rest: string, values: Stored[] = []): FoundRows<T> {
    return new FoundRows(this.sql, this.table, `SELECT * FROM (${this.query}) ${rest}`, [...this.values, ...values]);
  }

  private read(): T[] {
    const schema: AnyTable = this.table;
    const fields = Object.entries(schema.fields);
    return this.sql.all(this.query, this.values).map((row) => {
      const values = fields.map(([name, { kind }]) => [name, fromStored(kind, row[name])]);
      return Object.fromEntries(values.filter(([, value]) => value !== undefined)) as T;
    });
  }
}
