import { range } from 'es-toolkit';
import { makeActivity } from '@/model/activities/fixtures';
import { getStudentsWithDeliveries } from '@/model/students/deliveries';
import { makeMember } from '@/model/students/fixtures';
import { timeOf } from './chapter';

const ids = (kind: string, count: number) => range(count).map((place) => `${kind}${place}`);

/** A school of 600 students with 200 activities, each given to half of them. */
function makeSchool(classCount: number) {
  const classIds = ids('class', classCount);
  const syllabi = ids('syllabus', 10).map((id) => ({ id, studentGroupIds: classIds }));
  const students = ids('student', 600).map((id, place) =>
    makeMember(id, { studentGroupIds: classIds.slice(place % classCount).slice(0, 1) }),
  );
  const activities = ids('activity', 200).map((id, place) =>
    makeActivity({
      id,
      syllabusId: `syllabus${place % syllabi.length}`,
      hasExceededDeadline: place % 4 !== 0,
      assignedStudentsByDeliveryInfo: { delivered: ids('student', 200), notDelivered: ids('student', 300).slice(200) },
    }),
  );
  return () => getStudentsWithDeliveries(students, activities, syllabi);
}

export const name = 'sorting deliveries by student with 20 times as many classes';

export async function run(): Promise<{ measured: number; beside: number; limit: number }> {
  const [sort, sortMany] = [makeSchool(10), makeSchool(200)];
  const runs = range(60).map(() => ({ few: timeOf(sort), many: timeOf(sortMany) }));
  const beside = Math.min(...runs.map(({ few }) => few));
  return { measured: Math.min(...runs.map(({ many }) => many)), beside, limit: 3 };
}
