import { buildSchema, graphql } from 'graphql';
import { Hono } from 'hono';

import { secondsUntil } from '../dates';
import { type Caller, type Env, readBody, reply, type School, staff } from '../http';
import { activitiesFor } from '../rules/access';
import { activityRecord, deliveryInfo, scoringOf } from '../rules/activities';
import { classOf } from '../rules/classes';
import type { WrittenActivity } from '../wire/activities';

const schema = buildSchema(`
  "YYYY-MM-DD, both ends included"
  scalar Date

  type Query {
    singleClassroomActivityReports(
      syllabusId: String!
      studentGroupId: String!
      startDate: Date!
      endDate: Date!
    ): SingleClassroomActivityReports
    allClassroomsActivityReportsByUserAccess(startDate: Date!, endDate: Date!): AllClassroomsActivityReports
  }

  type SingleClassroomActivityReports {
    singleClassroomActivityReports: [ActivityReport!]!
  }

  type AllClassroomsActivityReports {
    classroomActivityReports: [ActivityReport!]!
  }

  type ActivityReport {
    id: String!
    type: String!
    "The activity as a JSON text"
    activity: String!
    startDate: String
    endDate: String
    "In points for exams that have them, as maxGrade is; else a fraction"
    gradeAverage: Float
    deliveryRate: Float
    maxGrade: Float
    isFullyGraded: Boolean!
  }
`);

type Dates = { startDate: string; endDate: string };

/** Numbers about whole classes, asked for in GraphQL. */
export const reports = (school: School) => {
  const app = new Hono<Env>();

  const report = (activity: WrittenActivity) => {
    const { delivered } = deliveryInfo(school, activity);
    const scorings = delivered.map((id) => scoringOf(school, activity, id));
    const graded = scorings.filter((scoring) => scoring.graded_question_count > 0);
    const sum = graded.reduce(
      (total, scoring) => total + scoring.student_homework_grade_sum / scoring.max_grade_given_graded_questions,
      0,
    );
    const points = activity.type === 'exam' ? Object.values(activity.points_by_question_id ?? {}) : [];
    const maxGrade = points.length ? points.reduce((total, one) => total + one, 0) : null;
    return {
      id: activity.id,
      type: activity.type,
      activity: () => JSON.stringify(activityRecord(school, activity)),
      startDate: activity.start_date,
      endDate: activity.end_date,
      gradeAverage: graded.length ? (sum / graded.length) * (maxGrade ?? 1) : null,
      deliveryRate: activity.assigned_students.length ? delivered.length / activity.assigned_students.length : null,
      maxGrade,
      isFullyGraded:
        school.state.fullyGraded[activity.id] ??
        scorings.every((scoring) => scoring.graded_question_count === scoring.question_count),
    };
  };

  const between = (caller: Caller, { startDate, endDate }: Dates) =>
    activitiesFor(school, caller).filter(
      (activity) =>
        !activity.is_draft &&
        activity.start_date &&
        activity.end_date &&
        activity.start_date.slice(0, 10) <= endDate &&
        activity.end_date.slice(0, 10) >= startDate,
    );

  const root = (caller: Caller) => ({
    singleClassroomActivityReports: (asked: Dates & { syllabusId: string; studentGroupId: string }) => ({
      singleClassroomActivityReports: between(caller, asked)
        .filter((activity) => activity.syllabus_id === asked.syllabusId)
        .filter((activity) => !asked.studentGroupId || classOf(school.state, activity)?.id === asked.studentGroupId)
        .map(report),
    }),
    allClassroomsActivityReportsByUserAccess: (asked: Dates) => ({
      // No activity is corrected before its end.
      classroomActivityReports: between(caller, asked)
        .filter(({ end_date }) => secondsUntil(end_date, school.now()) === 0)
        .map(report),
    }),
  });

  app.post('/graphql', staff, async (c) => {
    const { query, variables, operationName } = await readBody(c, {
      query: 'text',
      variables: 'record?',
      operationName: 'text?',
    });
    return reply(
      c,
      await graphql({
        schema,
        source: query,
        rootValue: root(c.get('caller')),
        variableValues: variables,
        operationName,
      }),
    );
  });

  return app;
};
