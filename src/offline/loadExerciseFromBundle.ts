import { mapAsync } from 'es-toolkit';
import { timeout } from '@/common/promiseUtils';
import { captureException } from '@/common/reports/captureException';
import { logError } from '@/common/reports/log';
import { safelyCallFunction } from '@/common/utils';
import { BoxedResourceException } from '@/data/resources/state/BoxedResourceException';
import { exerciseSolutionAdapter, exerciseV2Adapter } from '@/model/adapters/exerciseV2Adapter';
import { ExerciseV2 } from '@/model/models/ExerciseV2';
import type { ExerciseSolution } from '@/model/records/exercise';
import * as files from '@/platform/files/files';
import { download, StatusError } from '@/platform/network/transfers';
import { bundlesRootFolder, folderName, isHeld, removeFolder, whileHolding } from './bundleFolders';
import { bundleFilesOf, readBundle } from './bundleIntegrity';
import { getKeptChapters } from './chapterCache';
import { contentDatabase, type ExerciseBundle, exerciseBundles } from './contentDatabase';
import { createSharedWork } from './createSharedWork';
import { inThisRun } from './inThisRun';

/** Downloaded exercise bundles that are kept. */
const exerciseCacheSize = 100;

/** The id alone, or with the entity tag behind "_": the tags of some servers hold quotes or a "/" of their own. */
function nameOf(key: string): string {
  const slash = key.indexOf('/');
  if (slash < 0) return folderName(key);
  return `${folderName(key.slice(0, slash))}_${encodeURIComponent(key.slice(slash + 1))}`;
}

const exerciseFolder = (key: string) => `${bundlesRootFolder}/exercises/${nameOf(key)}`;
const solutionFolder = (key: string) => `${bundlesRootFolder}/exercise_solutions/${nameOf(key)}`;

const exercisesUnderWay = inThisRun(createSharedWork<string, ExerciseV2>);
const solutionsUnderWay = inThisRun(createSharedWork<string, ExerciseSolution>);

/** The key is the exercise's id, "/" and the entity tag of the bundle. */
export const loadExerciseFromBundle = (key: string, address: string): Promise<ExerciseV2> =>
  exercisesUnderWay()(key, () =>
    loadFromBundle(key, address, exerciseFolder, (json) => ExerciseV2.load(exerciseV2Adapter.fromRemote(json))),
  );

/** One that lies on the device is used for ever, whatever its address is by now. It stays as long as its chapter. */
export const loadExerciseSolutionFromBundle = (
  exerciseId: string,
  address: string,
  chapterId?: string,
): Promise<ExerciseSolution> =>
  solutionsUnderWay()(exerciseId, () =>
    loadFromBundle(
      exerciseId,
      address,
      (id) => solutionFolder(folderName(id)),
      exerciseSolutionAdapter.fromRemote,
      chapterId,
    ),
  );

/** Once a run, before the first load. */
const eviction = inThisRun(() => expireCache().catch(logError));

async function loadFromBundle<Result>(
  key: string,
  address: string,
  folderOf: (key: string) => string,
  read: (json: unknown) => Result,
  chapterId?: string,
): Promise<Result> {
  try {
    const folder = folderOf(key);
    const readFromDevice = async () => read(await readBundle(folder, 'exercise.json'));
    return await whileHolding(folder, async () => {
      await eviction();
      recordAccess({ key, chapterId });
      return readFromDevice().catch(async () => {
        await fetchBundle(address, folder);
        return readFromDevice();
      });
    });
  } catch (error) {
    throw new BoxedResourceException('transient_error', error);
  }
}

/** Never fails: the bundle is there afterwards, or it is not. */
async function fetchBundle(address: string, folder: string): Promise<void> {
  try {
    await download(address, `${folder}/exercise.json`).catch((error: unknown) => {
      throw error instanceof StatusError ? new Error(`GET ${address} returned HTTP ${error.status}`) : error;
    });
    const bundle: unknown = JSON.parse((await files.readText(`${folder}/exercise.json`)) ?? '');
    const base = address.slice(0, address.lastIndexOf('/'));
    const failures = await mapAsync(
      bundleFilesOf(bundle),
      // None may still be writing when the folder is removed.
      ({ path }) => download(`${base}/${path}`, `${folder}/${path}`).catch((error: unknown) => ({ error })),
      { concurrency: 4 },
    );
    // A refused file is missing when the bundle is read.
    const failure = failures.find((one) => one && !(one.error instanceof StatusError));
    if (failure) throw failure.error;
  } catch (error) {
    captureException(error, { tags: { location: 'actions/exerciseBundle/fetchExerciseBundleFromRemote' } });
    logError(error);
    await removeFolder(folder);
  }
}

/** What cannot be recorded can be read all the same. */
const recordAccess = (bundle: ExerciseBundle) =>
  safelyCallFunction(() => {
    const { db } = contentDatabase;
    db.write(() => db.save(exerciseBundles, { ...bundle, lastAccessDate: new Date() }));
  });

/** Solutions of the chapters on the device don't count, and what is about to be read is spared. */
async function expireCache(): Promise<void> {
  // Whoever asks in this turn of the script holds its folder by then.
  await timeout(0);
  const chapterIds = new Set((await getKeptChapters()).map(({ id }) => id));
  const { db } = contentDatabase;
  const bundles = db.find(exerciseBundles).sortedBy('lastAccessDate', 'down').all();
  const outdated = bundles
    .filter(({ chapterId }) => !chapterId || !chapterIds.has(chapterId))
    .slice(exerciseCacheSize)
    .map(({ key }) => ({ key, folders: [exerciseFolder(key), solutionFolder(key)] }))
    .filter(({ folders }) => !folders.some(isHeld));
  if (outdated.length === 0) return;
  await Promise.all(outdated.flatMap(({ folders }) => folders).map(removeFolder));
  db.write(() => {
    for (const { key } of outdated) db.remove(db.find(exerciseBundles, { key }));
  });
}
