/*
 * Lets two teachers edit one plan at random on two devices, with faults on some saves, and checks
 * that no saved edit is lost. Each planner keeps a base plan and the edits not yet saved; a save
 * sends these edits, and its result becomes the new base. Beside this, `known` follows what the
 * plan must hold, and after each successful save it is compared with the school's copy. The
 * pretend modules are imported first, so that they are in place before the code that uses them.
 */
import './testing/pretendAll';
import { isEqual } from 'es-toolkit';
import { type Fault, openLine } from '@/actions/testing/openLine';
import { TestDevice } from '@/actions/testing/TestDevice';
import { saveSteps } from '@/actions/writes/saveSteps';
import { requireRecord } from '@/common/invariant';
import { syllabusAdapter } from '@/model/adapters/syllabusAdapter';
import { userAdapter } from '@/model/adapters/userAdapter';
import type { Syllabus } from '@/model/records/syllabus';
import { allPlans } from '@/model/syllabi/chapterPlans';
import { type PlanEdit, withPlanEdits } from '@/model/syllabi/planEdits';
import { setStoredUserTagsAndTagKinds } from '@/store/persistence/storedUser';

const line = openLine();
const title = 'Matemática 6º ano';
const chapterIds = Array.from({ length: 12 }, (_, index) => `chapter ${index}`);

/** Numbers below `limit`, the same in each run. */
let seed = 51;
const random = (limit: number) => {
  // From 51 the first seed is 51 * 48271 = 2461821, so `random(4)` gives 1. The product stays far
  // below the largest exact integer. Each call moves the seed on, so an added or removed call
  // changes all later choices of the run.
  seed = (seed * 48271) % 2147483647;
  return seed % limit;
};
const pick = <Item>(items: readonly Item[]) => items[random(items.length)] as Item;

async function openPlanner(username: string) {
  const { token } = await line.school.as(username);
  const { user } = userAdapter.userTagsAndTagKindsFromRemote(token);
  await setStoredUserTagsAndTagKinds(user, [], []);
  const { store } = await TestDevice.open(user);
  return { username, store, base: readHeld(), edits: [] as PlanEdit[] };
}

const getStored = () =>
  requireRecord(
    line.school.state.syllabi.find(({ display_name }) => display_name === title),
    'There is no such plan',
  );
const readHeld = (): Syllabus => syllabusAdapter.fromRemote({ ...getStored(), teachers: [] });

function makeEdit(plan: Syllabus): PlanEdit {
  const planned = allPlans(plan).map(({ chapterId }) => chapterId);
  const period = random(plan.periods.length);
  const free = chapterIds.filter((id) => !planned.includes(id));
  // With nothing planned this is undefined, but then the next condition is true and the edit is an
  // addition, which does not use it.
  const chapterId = pick(planned);
  // Below four chapters an edit is always an addition, so a teacher never empties the plan. At
  // least nine of the twelve ids are free then, so `pick` finds one.
  if (planned.length < 4 || (free.length > 0 && random(3) === 0)) {
    return { kind: 'add', chapterId: pick(free), duration: 4, period };
  }
  if (random(4) === 0) return { kind: 'remove', plan: chapterId, chapterId, left: 0 };
  if (random(2) === 0) return { kind: 'change duration', plan: chapterId, duration: 1 + random(24) };
  // The followers are a random tail of the other chapters in the target period. With three others
  // the cut falls at 0 to 3, which leaves three followers down to none.
  const others = plan.periods[period]?.chapterPlans.filter((one) => one.chapterId !== chapterId) ?? [];
  return {
    kind: 'move',
    plan: chapterId,
    period,
    followers: others.slice(random(others.length + 1)).map((one) => one.chapterId),
  };
}

/** What the plan must hold after the edits of both teachers: period and number of lessons of each chapter. */
type Known = Map<string, { period: number; duration: number | null }>;
/**
 * Applies one saved edit to the expected plan, in the order of the saves. If both teachers add a
 * chapter, the entry already there stays. A move or a new duration for a chapter that the other
 * teacher has removed changes nothing, so the removal wins.
 */
function keep(known: Known, edit: PlanEdit) {
  const id = edit.kind === 'add' ? edit.chapterId : edit.plan;
  const chapter = known.get(id);
  if (edit.kind === 'remove') known.delete(id);
  else if (edit.kind === 'add') known.set(id, chapter ?? { period: edit.period, duration: edit.duration });
  else if (!chapter) return;
  else if (edit.kind === 'move') chapter.period = edit.period;
  else chapter.duration = edit.duration;
}
/**
 * A missing duration becomes null, so that `isEqual` sees no difference between the two. The order
 * of chapters within a period is not part of the comparison.
 */
const list = ({ periods }: Syllabus): Known =>
  new Map(
    periods.flatMap(({ chapterPlans }, period) =>
      chapterPlans.map(({ chapterId, duration = null }) => [chapterId, { period, duration }] as const),
    ),
  );

/**
 * A null means no fault. It is listed twice, so about two saves in five run undisturbed.
 */
const faults: (Fault | null)[] = [
  null,
  null,
  { kind: 'refusal', status: 500 },
  { kind: 'lost request' },
  { kind: 'lost reply' },
];

test('two teachers plan one subject on two devices, and lose nothing', async () => {
  const planners = [await openPlanner('nara'), await openPlanner('jussara')];
  const known = list(readHeld());
  const told: string[] = [];
  let saves = 0;
  let lost = 0;
  for (let step = 0; step < 400; step += 1) {
    const planner = pick(planners);
    // About three steps in four add an edit and the rest save, so a save usually carries several
    // edits.
    if (random(4) > 0) {
      // Built on the base with the unsaved edits applied, so that a teacher does not change a
      // chapter that they have just removed themselves.
      const edit = makeEdit(withPlanEdits(planner.base, planner.edits));
      planner.edits.push(edit);
      told.push(`${planner.username}: ${Object.values(edit).flat().join(' ')}`);
      continue;
    }
    const fault = pick(faults);
    if (fault) line.fault(fault, `/syllabi/${planner.base.id}`);
    const { base, edits, store } = planner;
    const saving = store.dispatch(saveSteps('plan', base.id, edits)).catch(() => null);
    await line.waitFor(saving);
    const saved = await saving;
    told.push(`${planner.username}: ${saved ? 'saved' : 'not saved'}${fault ? `, ${fault.kind}` : ''}`);
    line.repair();
    // After a failed save the edits stay with the planner and go out again with the next one.
    // `known` changes only when a save succeeds.
    if (!saved) continue;
    for (const edit of edits) keep(known, edit);
    Object.assign(planner, { base: saved, edits: [] });
    // The next edits may put old values back. If they came sooner, the app would think that an older request had
    // arrived late, and undo them.
    await line.wait(240_000);
    saves += 1;
    const held = list(readHeld());
    // Counts chapters that are missing or differ at the school; the next line counts those that it
    // holds but should not.
    lost += [...known].filter(([id, chapter]) => !isEqual(held.get(id), chapter)).length;
    lost += [...held.keys()].filter((id) => !known.has(id)).length;
  }
  // The log lists the edits and saves in order, so that a failed run can be retraced.
  process.stdout.write(`${told.join('\n')}\n${saves} saves, ${lost} lost\n`);
  // Guards against a run that loses nothing only because hardly any save succeeded.
  expect(saves).toBeGreaterThan(40);
  expect(lost).toBe(0);
});
