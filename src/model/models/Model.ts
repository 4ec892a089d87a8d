const isVantelModel = Symbol('$IsVantelModel');

/** One declared field: its name is both the key of the record and the property of the instance. */
export interface ModelField {
  readonly name: string;
  readonly type?: 'array' | 'date' | 'bool';
  readonly default?: () => unknown;
  readonly model?: { load(record: object): unknown };
}

export interface ModelConstructor<Fields extends object> {
  new (record?: Partial<Fields>): Model & Fields;
}

interface ModelClass<Fields extends object> extends ModelConstructor<Fields> {
  readonly fields: readonly ModelField[];
  load<Instance>(this: LoadableClass<Instance>, record: object): Instance;
}

interface LoadableClass<Instance> {
  readonly fields: readonly ModelField[];
  new (record: object): Instance;
}

/** An instance holds exactly the fields that its class declares; other keys of the record are dropped. */
export class Model {
  static readonly fields: readonly ModelField[] = [];

  /** Builds the nested models and dates too, which the constructor takes as they are. */
  static load<Instance>(this: LoadableClass<Instance>, record: object): Instance {
    // biome-ignore lint/complexity/noThisInStatic: the subclass that it was called on
    return loadModel(this, record);
  }

  constructor(record: object = {}) {
    const values = record as Readonly<Record<string, unknown>>;
    const own = this as Record<string, unknown>;
    for (const { name, default: makeDefault } of new.target.fields) {
      own[name] = values[name] ?? makeDefault?.() ?? null;
    }
  }

  [isVantelModel]() {
    return true;
  }
}

/**
 * The base for a class with these fields. Declaring them in the class body instead would set them to undefined
 * after the base constructor has filled them.
 */
export function modelWith<Fields extends object>() {
  return Model as ModelClass<Fields>;
}

export function loadModel<Instance>(modelClass: LoadableClass<Instance>, record: object): Instance {
  const instance = new modelClass(record);
  const own = instance as Record<string, unknown>;
  for (const field of modelClass.fields) {
    if (field.model || field.type === 'date') own[field.name] = loadValue(field, own[field.name]);
  }
  return instance;
}

function loadValue({ model, type }: ModelField, value: unknown) {
  if (model && type === 'array') return Array.isArray(value) ? value.map((entry) => model.load(entry)) : [];
  if (!value) return value;
  if (model) return model.load(value);
  return type === 'date' ? new Date(value as string | number) : value;
}
