import type { Database, Table } from '@/platform/database/objectDatabase';
import { beginRun, inThisRun } from './inThisRun';
import { openAnew } from './openAnew';

/** A chapter that was pinned, downloaded or opened. */
export interface StoredChapter {
  id: string;
  /** A pinned chapter stays on the device, unless space is short. */
  pinned: boolean;
  collectionId: string;
  /** Absent if the chapter was never opened. */
  lastAccessDate?: Date;
  /** The address of the archive that was downloaded. Absent if the chapter was never downloaded. */
  href?: string;
}

export const chapters: Table<StoredChapter> = {
  name: 'Chapter',
  key: 'id',
  fields: {
    id: { kind: 'text' },
    pinned: { kind: 'bool', default: false },
    collectionId: { kind: 'text' },
    lastAccessDate: { kind: 'date', optional: true },
    href: { kind: 'text', optional: true },
  },
};

export interface Thumbnail {
  imageUri: string;
  thumbUri: string;
  /** Width and height are in pixels of the device. */
  width: number;
  height: number;
}

export const thumbnails: Table<Thumbnail> = {
  name: 'Thumbnail',
  fields: {
    imageUri: { kind: 'text', indexed: true },
    thumbUri: { kind: 'text' },
    width: { kind: 'int' },
    height: { kind: 'int' },
  },
};

export interface ExerciseBundle {
  key: string;
  lastAccessDate?: Date;
  /** The chapter that a solution belongs to; absent for exercises. */
  chapterId?: string;
}

export const exerciseBundles: Table<ExerciseBundle> = {
  name: 'ExerciseBundle',
  key: 'key',
  fields: {
    key: { kind: 'text' },
    lastAccessDate: { kind: 'date', optional: true },
    chapterId: { kind: 'text', optional: true },
  },
};

/** Before version 3 thumbnails were square, and their records had no height. */
function handleMigration(from: number, db: Database) {
  if (from >= 3) return;
  for (const thumbnail of db.find(thumbnails).all()) {
    db.remove(db.find(thumbnails, thumbnail));
    db.save(thumbnails, { ...thumbnail, height: thumbnail.width });
  }
}

const tables = [chapters, thumbnails, exerciseBundles];
let fileName: string | undefined;
const database = inThisRun(() => {
  if (!fileName) throw new Error('The content database was accessed before it was set up');
  return openAnew(fileName, { version: 4, tables, migrate: handleMigration });
});

/** What lies on the device for reading without a network. */
export const contentDatabase = {
  /** Called once, before the first screen. The database opens when somebody reads it: signing in needs no chapter. */
  setup(pathPrefix = '') {
    fileName = `${pathPrefix}chapters`;
    beginRun();
  },
  get db(): Database {
    return database();
  },
};
