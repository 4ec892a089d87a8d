/*
 * Describes how exercises, their descriptions and the skills are requested from the platform
 * service and read into the app's own records. Each entry pairs a request, made from the params,
 * with a `transform` for its reply. The readers at the top are shared, so an exercise has the same
 * form whether it came alone or in a list. The two searches by syllabus build their body with
 * `describeSearch`, and the one by chapter writes its own.
 */
import { uniq } from 'es-toolkit';
import { platformUrl } from '@/common/addresses';
import { path, query } from '@/data/network/address';
import { exerciseDescriptionAdapter, exerciseV2Adapter } from '@/model/adapters/exerciseV2Adapter';
import { asSent, fields, listOf } from '@/model/adapters/readers';
import { ExerciseV2 } from '@/model/models/ExerciseV2';
import type { BnccSkill } from '@/model/records/chapter';
import type { Syllabus } from '@/model/records/syllabus';
import { getSyllabusChapterIds } from '@/model/syllabi/chapterPlans';
import type { ResourceConfigs } from '../Resource';
import { xhrGetter } from '../xhrGetter';
import { day, minute } from './maxAges';

const readExercise = (json: unknown) => ExerciseV2.load(exerciseV2Adapter.fromRemote(json));
/**
 * A search wraps its list in `results`, while a single exercise comes bare.
 */
const readExercises = (reply: unknown) => fields(reply)('results', listOf(readExercise));
const readSkills = listOf(asSent<BnccSkill>);

/**
 * When the syllabus has the chapters a and b, and b and c are additional, `chapter_ids` is a, b,
 * c: `uniq` keeps the first of each.
 */
const describeSearch = (syllabus: Syllabus, additionalChapterIds: string[] = []) => ({
  chapter_ids: uniq([...getSyllabusChapterIds(syllabus), ...additionalChapterIds]),
  collection_id: syllabus.collectionId,
});

export const exercises = {
  exercisePreview: {
    getter: xhrGetter({
      url: ({ exerciseId }) => platformUrl + path`/exercises-v2/${exerciseId}/preview-from-item`,
      transform: readExercise,
    }),
  },
  exerciseDescriptionsResource: {
    maxAge: day,
    getter: xhrGetter({
      url: () =>
        `${platformUrl}/exercises-v2/search?include_hidden=True&include_card_exercises=True&include=questions.type,questions.question_id,card,exclusive,chapter_id,origin&include_learning_expectation_assessment_exercises=True`,
      body: ({ syllabus, additionalChapterIds }) => describeSearch(syllabus, additionalChapterIds),
      // Has an adapter of its own, since the address asks for chosen fields and not for whole
      // exercises.
      transform: (reply) => fields(reply)('results', listOf(exerciseDescriptionAdapter.fromRemote)),
    }),
  },
  authorialExercisesResource: {
    maxAge: 3 * minute,
    getter: xhrGetter({
      url: () => `${platformUrl}/authorial-exercise/for-me`,
      body: ({ syllabus, additionalChapterIds, additionalExerciseIds }) => ({
        ...describeSearch(syllabus, additionalChapterIds),
        additional_exercise_ids: additionalExerciseIds,
      }),
      transform: readExercises,
    }),
  },
  chapterExercisesResource: {
    maxAge: day,
    getter: xhrGetter({
      url: () => `${platformUrl}/exercises-v2/search?include_card_exercises=True`,
      // The search takes a list of chapters, so the single id is wrapped in one.
      body: ({ chapterId, collectionId }) => ({ chapter_ids: [chapterId], collection_id: collectionId }),
      transform: readExercises,
    }),
  },
  exerciseResource: {
    maxAge: day,
    getter: xhrGetter({
      url: ({ exerciseId }) => platformUrl + path`/exercises-v2/${exerciseId}`,
      transform: readExercise,
    }),
  },
  bnccSkillsResource: {
    maxAge: day,
    getter: xhrGetter({
      // The ids travel as one JSON text and not as repeated parameters: a and b are handed to
      // `query` as ["a","b"].
      url: ({ bnccSkillIds }) => `${platformUrl}/bncc-skills${query({ ids: JSON.stringify(bnccSkillIds) })}`,
      transform: readSkills,
    }),
  },
  allBnccSkillsResource: {
    maxAge: day,
    getter: xhrGetter({ url: () => `${platformUrl}/bncc-skills`, transform: readSkills }),
  },
} satisfies ResourceConfigs;
