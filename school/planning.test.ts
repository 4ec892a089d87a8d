import { openSchool } from './testing';

type Plan = { display_name: string; expected_duration: number; periods: { chapter_plans: object[] }[] };

it('keeps a plan as it was saved, also with empty periods and chapters without lessons', async () => {
  const school = openSchool();
  const caio = await school.as('caio');
  const find = async (): Promise<Plan & { id: string }> =>
    (await caio.get('/syllabi?year=all')).body.find((one: Plan) => one.display_name === 'Ciências 8º ano');
  const { id, periods } = await find();
  const [chapter, other] = [...(periods[0]?.chapter_plans ?? []), { chapter_id: 'other', duration: null }];
  const changed = [{ chapter_plans: [] }, { chapter_plans: [other, chapter] }, { chapter_plans: [] }];
  const reply = await caio.put(`/syllabi/${id}`, { periods: changed, weekly_classes: 2 });
  expect([reply.status, reply.body]).toMatchObject([200, { periods: changed, expected_duration: 80 }]);
  expect(await find()).toEqual(reply.body);
});
