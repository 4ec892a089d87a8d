import { readTables } from '../content/tables';
import type { School } from '../http';
import { planWeek, weekReports } from '../rules/studyGuide';
import type { People } from './people';
import type { StoredStudyPlan } from './state';

/** Plans that students have made. Most have none for the newest week, so that one can be made. */
export const readStudyPlans = (school: School, people: People): StoredStudyPlan[] => {
  const chapters = new Map(school.books.flatMap((book) => book.chapters).map((chapter) => [chapter.name, chapter]));
  return readTables('class-life.md')
    .table('study plans')
    .map((row) => {
      const membership = row.find('student', people.members);
      const user = people.users.find((one) => one.id === membership.user_id) ?? row.fail('nobody has this membership');
      const caller = { user, membership, roles: membership.roles };
      const [newest, before] = weekReports(school, caller, () => true);
      const report = { newest, before }[row.oneOf('week', ['newest', 'before'])];
      const plan = planWeek(school, caller, report ?? row.fail('the student has no such week with results'), {
        firstChapterIds: row.findAll('begins with', chapters).map(({ chapter }) => chapter.id),
        freeDays: row.list('free days').map(Number),
      });
      const steps = Object.values(plan.activities_by_week_day).flat();
      for (const step of steps.slice(0, row.number('steps done'))) step.is_marked_as_done = true;
      return plan;
    });
};
