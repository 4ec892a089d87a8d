import { mapValues } from 'es-toolkit';
import type { Resource } from '@/data/resources/Resource';
import { isReady } from '@/data/resources/state/resourceState';

/** Null or undefined while the screen does not know yet which resource it needs. */
type Maybe<T> = T | null | undefined;

/** A resource with a check that its data have to pass. Data that pass are of the type `Data`. */
interface CheckedResource<Data> {
  resource: Maybe<Resource>;
  check(data: unknown): boolean;
  /** Never set: it only carries the type. */
  data?: [Data];
}

interface CheckedResources<Data> {
  resources: readonly Maybe<Resource>[];
  check(data: unknown): boolean;
  data?: [Data];
}

type Spec = Maybe<Resource | readonly Maybe<Resource>[] | CheckedResource<unknown> | CheckedResources<unknown>>;

/** The resources that a screen needs, under names of its own. */
export type ResourceSpecs = Readonly<Record<string, Spec>>;

type DataOfEach<Resources> = { -readonly [K in keyof Resources]: DataOf<Resources[K]> };

type DataOf<S> = S extends { check: unknown; data?: [infer Data] }
  ? Data
  : S extends readonly unknown[]
    ? DataOfEach<S>
    : S extends Resource<infer Data>
      ? Data
      : never;

/** The data of each resource, under the same names. */
export type FetchedData<Specs> = { [Name in keyof Specs]: DataOf<Specs[Name]> };

export function checkedResource<Data, Accepted extends Data>(
  resource: Maybe<Resource<Data>>,
  check: (data: Data) => data is Accepted,
): CheckedResource<Accepted>;
export function checkedResource<Data>(
  resource: Maybe<Resource<Data>>,
  check: (data: Data) => boolean,
): CheckedResource<Data>;
export function checkedResource(resource: Maybe<Resource>, check: (data: never) => boolean) {
  return { resource, check };
}

export const checkedResources = <const Resources extends readonly Maybe<Resource>[]>(
  resources: Resources,
  check: (data: DataOfEach<Resources>) => boolean,
) => ({ resources, check }) as CheckedResources<DataOfEach<Resources>>;

interface Entry {
  items: readonly Maybe<Resource>[];
  isList: boolean;
  check?(data: unknown): boolean;
}

function toEntry(spec: Spec): Entry {
  if (!spec || '__isResource' in spec) return { items: [spec], isList: false };
  if ('resource' in spec) return { items: [spec.resource], isList: false, check: spec.check };
  return 'resources' in spec
    ? { items: spec.resources, isList: true, check: spec.check }
    : { items: spec, isList: true };
}

const getData = ({ items, isList }: Entry) => (isList ? items.map((item) => item?.data) : items[0]?.data);

/** In the order of the specs. An item is null or undefined while the screen does not know yet which one it needs. */
export const resourceSpecsToResourceList = (specs: ResourceSpecs) =>
  Object.values(specs).flatMap((spec) => toEntry(spec).items);

export const isResolved = (item: Maybe<Resource>): item is Resource => Boolean(item);

export const getResolvedResources = (specs: ResourceSpecs) => resourceSpecsToResourceList(specs).filter(isResolved);

/** Whether all is there and fit to be shown. */
export const passesChecks = (specs: ResourceSpecs) =>
  Object.values(specs).every((spec) => {
    const entry = toEntry(spec);
    return entry.items.every((item) => isReady(item ?? undefined)) && (entry.check?.(getData(entry)) ?? true);
  });

export const getFetchedData = <Specs extends ResourceSpecs>(specs: Specs) =>
  mapValues(specs, (spec) => getData(toEntry(spec))) as FetchedData<Specs>;
