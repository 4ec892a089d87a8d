import { readTables } from '../content/tables';
import type { School } from '../http';
import { planWeek, weekReports } from '../rules/studyGuide';
import type { People } from './people';
import type { StoredStudyPlan } from './state';

/** Plans that students made a while ago. The newest week has none, so that one can be made. */
export const readStudyPlans = (school: School, people: People): StoredStudyPlan[] =>
  readTables('class-life.md')
    .table('study plans')
    .map((row) => {
      const membership = row.find('student', people.members);
      const user = people.users.find((one) => one.id === membership.user_id) ?? row.fail('nobody has this membership');
      const caller = { user, membership, roles: membership.roles };
      const [, report] = weekReports(school, caller, () => true);
      const plan = planWeek(school, caller, report ?? row.fail('the student has no earlier week with results'));
      const steps = Object.values(plan.activities_by_week_day).flat();
      for (const step of steps.slice(0, row.number('steps done'))) step.is_marked_as_done = true;
      return plan;
    });
