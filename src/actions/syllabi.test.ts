import { fetchResources } from '@/data/resources/fetchResources';
import { getFirstSelectableSyllabus, getSelectedSyllabus } from '@/data/selectors/selectedSyllabus';
import { getIntervalSyllabiIncludingEmptyResourceSelector } from '@/data/selectors/syllabi';
import { getSelectedSyllabusInterval } from '@/data/selectors/syllabusIntervals';
import { loginWithEmailAndPass } from './login';
import { selectSchoolYear } from './schoolYear';
import { exportSyllabusToDrive, requestExportSyllabus, saveSyllabus, selectedSyllabusChanged } from './syllabi';
import { openApp } from './testing/openApp';

async function openFor(name: string) {
  const app = await openApp();
  await app.dispatch(loginWithEmailAndPass(name, 'beira-rio'));
  await app.settle();
  const { dispatch, state } = app;
  const getSyllabi = () => {
    const interval = getSelectedSyllabusInterval(state());
    return getIntervalSyllabiIncludingEmptyResourceSelector(interval?.displayName ?? '')(state());
  };
  const load = async () => {
    // The first round loads the intervals, by whose names the second one finds the syllabi.
    for (const _ of [1, 2]) await fetchResources([getSyllabi()], dispatch, state().user);
  };
  return { ...app, load, getSyllabi: () => getSyllabi().data ?? [] };
}

const sixth = '5186831213658112';
const eighth = '5075454121738240';

test('a teacher keeps the subject when going to another school year', async () => {
  const { dispatch, state, load, getSyllabi } = await openFor('caio');
  await dispatch(selectSchoolYear(eighth));
  expect([state().selectedSchoolYearId, state().selectedSyllabusIdByYear]).toEqual([eighth, {}]);

  await load();
  const ofYear = (year: string) => getSyllabi().filter(({ schoolYearId }) => schoolYearId === year);
  const [there] = ofYear(eighth);
  const first = getFirstSelectableSyllabus(state());
  expect([first?.schoolYearId, there]).toEqual([sixth, expect.anything()]);
  expect(getSelectedSyllabus(state())).toBeNull();
  if (!there) return;

  const last = ofYear(sixth).at(-1);
  if (!last) return;
  await dispatch(saveSyllabus({ ...last, title: there.title }));
  dispatch(selectedSyllabusChanged(there));
  await dispatch(selectSchoolYear(sixth));
  expect(ofYear(sixth).length).toBeGreaterThan(1);
  expect(getSelectedSyllabus(state())?.id).toBe(last.id);

  const before = state().selectedSyllabusIdByYear;
  await dispatch(selectSchoolYear('a year without syllabus'));
  expect(state()).toMatchObject({ selectedSchoolYearId: 'a year without syllabus', selectedSyllabusIdByYear: before });
});

test('a coordinator selects the year alone', async () => {
  const { dispatch, state, load } = await openFor('rosa');
  await load();
  await dispatch(selectSchoolYear(sixth));
  expect([state().selectedSchoolYearId, state().selectedSyllabusIdByYear]).toEqual([sixth, {}]);
});

test('a saved plan stands in the list, and a refused one is told', async () => {
  const { dispatch, state, load, getSyllabi, school } = await openFor('caio');
  await load();
  const [syllabus] = getSyllabi();
  if (!syllabus) throw new Error('caio has no syllabus');
  await dispatch(saveSyllabus({ ...syllabus, title: 'Novo título' }));
  expect(getSyllabi().find(({ id }) => id === syllabus.id)?.title).toBe('Novo título');

  dispatch(requestExportSyllabus());
  await dispatch(exportSyllabusToDrive(syllabus.id, 'drive-token'));
  expect(state().syllabiStatus).toEqual({ exporting: false, exportError: false });
  school.control.fault({ path: '/syllabi/', kind: 'fail', status: 500 });
  await expect(dispatch(saveSyllabus(syllabus))).rejects.toThrow('500');
  await dispatch(exportSyllabusToDrive(syllabus.id, 'drive-token'));
  expect(state().syllabiStatus).toEqual({ exporting: false, exportError: true });
});
