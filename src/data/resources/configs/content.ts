/*
 * Sends requests for content to the offline loaders instead of to `xhrGetter`, and picks for an
 * exercise the bundle that fits the pixel ratio of the screen.
 */
import { getDevicePixelRatio } from '@/common/styles/getDevicePixelRatio';
import { loadChapterForCollection } from '@/offline/loadChapterForCollection';
import { loadCollections } from '@/offline/loadCollections';
import { loadExerciseFromBundle } from '@/offline/loadExerciseFromBundle';
import type { ResourceConfigs } from '../Resource';
import { day } from './maxAges';

const densities = { 1: '1.0', 2: '2.0', 3: '3.0' } as const;
/**
 * A pixel ratio of 2 gives '2.0'. Any ratio but 1, 2 or 3 would give undefined, which the cast
 * keeps out of the type.
 */
const getDensity = () => densities[getDevicePixelRatio() as keyof typeof densities];

/** Books, chapters and exercises. Each is stored on the device when it is loaded. */
export const content = {
  chapterResource: {
    maxAge: day,
    useCustomActions: true,
    getter: (_, { chapterId, collectionId, syllabusId }, _dependencies, _resource, isUnasked) =>
      loadChapterForCollection(chapterId, collectionId, syllabusId, false, false, isUnasked),
  },
  collectionsResource: { useCustomActions: true, getter: () => loadCollections() },
  exerciseFromBundleResource: {
    maxAge: Number.POSITIVE_INFINITY,
    getter: (_, { key, exerciseBundleUriByPixelRatio }) =>
      loadExerciseFromBundle(key, exerciseBundleUriByPixelRatio[getDensity()] ?? ''),
  },
} satisfies ResourceConfigs;
