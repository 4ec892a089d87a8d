import { device } from '@/platform/pretend/pretend';
import { type Database, open, type Table } from './objectDatabase';

type Chapter = { id: string; pinned: boolean; collectionId: string; lastAccessDate?: Date; href?: string };
const chapters: Table<Chapter> = {
  name: 'Chapter',
  key: 'id',
  fields: {
    id: { kind: 'text' },
    pinned: { kind: 'bool', default: false },
    collectionId: { kind: 'text', indexed: true },
    lastAccessDate: { kind: 'date', optional: true },
    href: { kind: 'text', optional: true },
  },
};
type Thumbnail = { imageUri: string; width: number };
const thumbnails: Table<Thumbnail> = {
  name: 'Thumbnail',
  fields: { imageUri: { kind: 'text', indexed: true }, width: { kind: 'int' } },
};

let db: Database;
let number = 0;
beforeEach(() => {
  number += 1;
  db = open(`test ${number}`, { version: 1, tables: [chapters, thumbnails] });
});

const ids = (found: { all(): Chapter[] }) => found.all().map(({ id }) => id);

test('a saved record keeps the fields not given, a replaced one does not, and what is read is a copy', () => {
  const date = new Date('2024-03-04T07:30:00.123Z');
  db.write(() => {
    db.save(chapters, { id: "a'; DROP TABLE Chapter; --", collectionId: 'k', lastAccessDate: date, href: 'h' });
    db.save(chapters, { id: "a'; DROP TABLE Chapter; --", pinned: true });
  });
  const found = db.find(chapters, { id: "a'; DROP TABLE Chapter; --", pinned: true });
  const first = found.first();
  expect(first).toEqual({
    id: "a'; DROP TABLE Chapter; --",
    pinned: true,
    collectionId: 'k',
    lastAccessDate: date,
    href: 'h',
  });
  Object.assign(first ?? {}, { href: 'changed' });
  expect(found.first()?.href).toBe('h');

  db.write(() => db.replace(chapters, { id: "a'; DROP TABLE Chapter; --", pinned: true, collectionId: 'k' }));
  expect(found.all()).toEqual([{ id: "a'; DROP TABLE Chapter; --", pinned: true, collectionId: 'k' }]);
  db.write(() => db.save(chapters, { id: 'new', collectionId: 'k' }));
  expect(db.find(chapters, { id: 'new' }).first()).toEqual({ id: 'new', pinned: false, collectionId: 'k' });
});

test('found records are sorted with absent values lowest, sliced, counted, told apart and removed', () => {
  db.write(() => {
    for (const [id, day] of [['old', 1], ['never'], ['new', 9], ['mid', 5], ['other', 7]] as [string, number?][]) {
      db.save(chapters, {
        id,
        collectionId: id === 'other' ? 'l' : 'k',
        lastAccessDate: day ? new Date(day) : undefined,
      });
    }
  });
  const mine = db.find(chapters, { collectionId: 'k' });
  const newest = mine.sortedBy('lastAccessDate', 'down');
  expect(ids(newest)).toEqual(['new', 'mid', 'old', 'never']);
  expect(ids(mine.sortedBy('lastAccessDate', 'up').slice(0, 2))).toEqual(['never', 'old']);
  expect(ids(newest.slice(1).slice(1, 2))).toEqual(['old']);
  expect(ids(newest.slice(0, 2).sortedBy('id', 'up'))).toEqual(['mid', 'new']);
  expect(newest.slice(1).count()).toBe(3);
  expect(db.find(chapters).distinct('collectionId')).toEqual(['k', 'l']);
  expect(ids(db.find(chapters, { lastAccessDate: undefined }))).toEqual(['never']);

  db.write(() => db.remove(newest.slice(2)));
  expect(ids(db.find(chapters))).toEqual(['new', 'mid', 'other']);
});

test('without a key each save adds, however many', () => {
  db.write(() => {
    for (let width = 0; width < 1234; width += 1) db.save(thumbnails, { imageUri: 'a', width });
  });
  expect(
    db
      .find(thumbnails, { imageUri: 'a' })
      .all()
      .map(({ width }) => width),
  ).toEqual([...Array(1234).keys()]);
});

test('a write that throws is undone as a whole; changes outside a write and incomplete records are refused', () => {
  expect(() =>
    db.write(() => {
      db.save(chapters, { id: 'a', collectionId: 'k' });
      db.write(() => db.save(chapters, { id: 'b', collectionId: 'k' }));
      throw new Error('halfway');
    }),
  ).toThrow('halfway');
  expect(() => db.write(() => db.save(chapters, { id: 'c' }))).toThrow('Chapter.collectionId is missing');
  expect(() => db.save(chapters, { id: 'd', collectionId: 'k' })).toThrow('outside a write');
  expect(() => db.remove(db.find(chapters))).toThrow('outside a write');
  expect(db.find(chapters).count()).toBe(0);
});

test('an older database gets the new tables and fields, then its migration; a failed one leaves it as it was', () => {
  db.write(() => db.save(thumbnails, { imageUri: 'a', width: 40 }));
  const tall: Table<Thumbnail & { height: number; note?: string }> = {
    name: 'Thumbnail',
    fields: { ...thumbnails.fields, height: { kind: 'int' }, note: { kind: 'text', optional: true } },
  };
  const fail = () => {
    throw new Error('no');
  };
  expect(() => open(`test ${number}`, { version: 3, tables: [tall], migrate: fail })).toThrow('no');

  const next = open(`test ${number}`, {
    version: 3,
    tables: [chapters, tall],
    migrate(from, old) {
      expect(from).toBe(1);
      expect(old.find(tall).first()).toEqual({ imageUri: 'a', width: 40, height: 0 });
      for (const thumbnail of old.find(tall).all()) {
        old.remove(old.find(tall, thumbnail));
        old.save(tall, { ...thumbnail, height: thumbnail.width });
      }
    },
  });
  expect(next.find(tall).all()).toEqual([{ imageUri: 'a', width: 40, height: 40 }]);
  open(`test ${number}`, { version: 3, tables: [tall], migrate: fail });
  expect(() => open(`test ${number}`, { version: 2, tables: [tall] })).toThrow('newer');
});

test.each([
  ['before', 0],
  ['half', 0],
  ['refuse', 0],
  ['after', 1],
] as const)('cut %s a write, %d records are there', async (how, count) => {
  device.cut(() => how);
  expect(() => db.write(() => db.save(chapters, { id: 'a', collectionId: 'k' }))).toThrow();
  if (how !== 'refuse') expect(() => db.find(chapters).count()).toThrow('over');
  await device.restart();
  expect(
    open(`test ${number}`, { version: 1, tables: [chapters] })
      .find(chapters)
      .count(),
  ).toBe(count);
});
