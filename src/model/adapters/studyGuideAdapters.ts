import { ExerciseV2 } from '@/model/models/ExerciseV2';
import type { BundleURIs } from '@/model/records/activity';
import type {
  ChapterPerformance,
  StudyGuideLevel,
  StudyGuideReport,
  StudyPlan,
  StudyPlanActivity,
  StudyPlanVideo,
  WeeklyMetric,
} from '@/model/records/materials';
import { exerciseV2Adapter } from './exerciseV2Adapter';
import {
  asSent,
  expected,
  fields,
  flag,
  label,
  listOf,
  mapOf,
  number,
  optional,
  orNull,
  text,
  textOrNumber,
} from './readers';

export const studyPlanActivityAdapter = {
  fromRemote(json: unknown): StudyPlanActivity {
    const read = fields(json);
    return {
      activityId: read('id', text),
      chapterId: read('chapter_id', expected(text)),
      syllabusId: read('syllabus_id', expected(text)),
      isBasicTraining: read('is_basic_training', flag),
      type: read('type', expected(text)),
      weekday: read('week_day', optional(textOrNumber)),
      exerciseIds: read('exercise_ids', optional(listOf(text))),
      exerciseBundleEtags: read('exercise_bundle_etags', optional(listOf(text))),
      exerciseBundleURIs: read('exercise_bundle_uris', optional(listOf(asSent<BundleURIs>))),
      homeworkId: read('homework_id', optional(text)),
      cardId: read('card_id', optional(text)),
      boxId: read('box_id', optional(text)),
      videoOptions: read('video_options', optional(listOf(readVideo))),
      isMarkedAsDone: read('is_marked_as_done', flag),
      selfAssessmentExercise: read('self_assessment_exercise', orNull(readExercise)) ?? undefined,
    };
  },
};

export const studyPlanAdapter = {
  fromRemote(json: unknown): StudyPlan {
    const read = fields(json);
    return {
      id: read('id', text),
      startDate: read('start_date', expected(text)),
      endDate: read('end_date', expected(text)),
      activitiesByWeekDay:
        read('activities_by_week_day', optional(mapOf(listOf(studyPlanActivityAdapter.fromRemote)))) ?? {},
    };
  },
};

export const studyGuideReportsAdapter = {
  fromRemote(json: unknown): StudyGuideReport {
    const read = fields(json);
    return {
      weekStartDate: read('week_start_date', text),
      weekEndDate: read('week_end_date', text),
      weeklyDeliveryRate: read('weekly_delivery_rate', expected(readMetric)),
      weeklyGradeAverage: read('weekly_grade_average', expected(readMetric)),
      chapterPerformances: read('chapter_performances', listOf(readPerformance)),
      studyPlan: read('study_plan', orNull(studyPlanAdapter.fromRemote)),
      isPossibleToCreateStudyPlan: read('is_possible_to_create_study_plan', flag),
    };
  },
};

function readMetric(json: unknown): WeeklyMetric {
  const read = fields(json);
  return {
    level: read('level', orNull(text<StudyGuideLevel>)),
    value: read('value', optional(number)) ?? null,
  };
}

function readPerformance(json: unknown): ChapterPerformance {
  const read = fields(json);
  return {
    chapterId: read('chapter_id', expected(text)),
    syllabusId: read('syllabus_id', expected(text)),
    deliveryRateLevel: read('delivery_rate_level', optional(text<StudyGuideLevel>)),
    deliveryRate: read('delivery_rate', optional(number)),
    gradeLevel: read('grade_level', optional(text<StudyGuideLevel>)),
    gradeAverage: read('grade_average', optional(number)),
  };
}

function readVideo(json: unknown): StudyPlanVideo {
  const read = fields(json);
  return {
    id: read('id', text),
    title: read('title', label),
    description: read('description', optional(text)),
    url: read('url', label),
    links: read('links', optional(listOf(readLink))),
  };
}

function readLink(json: unknown) {
  const read = fields(json);
  return { name: read('name', label), url: read('url', text) };
}

function readExercise(json: unknown) {
  return ExerciseV2.load(exerciseV2Adapter.fromRemote(json));
}
