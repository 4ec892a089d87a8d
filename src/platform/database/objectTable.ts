type Kind = 'text' | 'int' | 'bool' | 'date';
type Field<Value> = { kind: Kind; optional?: true; indexed?: true; default?: Value };

export type Table<T> = { name: string; key?: keyof T; fields: { [F in keyof T]-?: Field<T[F]> } };

export type AnyTable = { name: string; key?: PropertyKey; fields: Record<string, Field<unknown>> };

export type Stored = string | number | null;

/** A database of the device: SQL with bound values. */
export type Sql = {
  /** Gives the number of changed rows. */
  run(sql: string, values: Stored[]): number;
  all(sql: string, values: Stored[]): Record<string, unknown>[];
  transaction(work: () => void): void;
};

export const quote = (name: PropertyKey): string => `"${String(name).replaceAll('"', '""')}"`;

export function toStored({ name, fields }: AnyTable, field: string, value: unknown): Stored {
  const kept = value ?? fields[field]?.default;
  if (kept instanceof Date) return kept.getTime();
  if (typeof kept === 'boolean') return Number(kept);
  if (typeof kept === 'string' || typeof kept === 'number') return kept;
  if (!fields[field]?.optional) throw new Error(`${name}.${field} is missing`);
  return null;
}

export function fromStored(kind: Kind, value: unknown): unknown {
  if (value === null) return undefined;
  if (kind === 'bool') return value === 1;
  return kind === 'date' && typeof value === 'number' ? new Date(value) : value;
}
