import '@/actions/testing/pretendAll';
import { mapValues, pick } from 'es-toolkit';
import { openLine } from '@/actions/testing/openLine';
import { disk } from '@/actions/testing/pretendStorages';
import { requireRecord } from '@/common/invariant';
import type { Activity, ActivityType } from '@/model/records/activity';
import { fromText, toText } from '@/store/persistence/storedText';
import { giveActivity, openStudentDevice } from './testing/openStudentDevice';

const day = 86_400_000;

/** The app starts again offline, after it has seen an activity that goes on for a day. */
async function startLater(type: ActivityType, { daysLater = 0, change = () => {} }) {
  const line = openLine();
  const student = await openStudentDevice(line, giveActivity(line, type, { endsIn: day }).id);
  student.kill();
  change();
  student.setOnline(false);
  line.setClock(daysLater * day);
  await student.restart();
  return student.look();
}

test.each([
  ['homework', 4, /não entregou/],
  ['exam', 4, /não entregou/],
  ['homework', -400, /Responder/],
  ['exam', -400, /Começar prova/],
] as const)(
  '%s that goes on for a day, %d days later by the device, without a line',
  async (type, daysLater, words) => {
    expect(await startLater(type, { daysLater })).toMatch(words);
  },
);

const path = 'cache studentActivitiesResource';

/** Takes most fields out of the saved activities, as if an older version of the app had saved them. */
function makeListOlder() {
  const { value } = fromText(requireRecord(disk.entries.get(path), 'The list was not saved'));
  const older = mapValues(value as Record<string, { data: Activity[] }>, (list) => ({
    ...list,
    data: list.data.map((activity) => pick(activity, ['id', 'type', 'syllabusId', 'startDate', 'endDate'])),
  }));
  disk.entries.set(path, toText(older));
}

test.each([
  ['homework', /Responder/],
  ['exam', /Começar prova/],
  ['assignment', /Responder/],
] as const)('%s of a list of an older version opens without a line', async (type, words) => {
  expect(await startLater(type, { change: makeListOlder })).toMatch(words);
});
