import { range } from 'es-toolkit';

import { openSchool } from '../testing';
import { findStates } from './listStates';

/** Each day of the week and each month, at different hours. */
const daysOfAYear = range(0, 366, 29).map((day) => new Date(2027, 11, 31 + day, (day * 5) % 24, 50));

it.each(daysOfAYear)('on %s the school opens quickly, and somebody meets each state', (now) => {
  const start = process.cpuUsage(); // the time of this process alone, since others use the machine, too
  openSchool({ now: () => now });
  expect(process.cpuUsage(start).user / 1000).toBeLessThan(3000);
  const missing = findStates(now).filter(({ places }) => places.length === 0);
  expect(missing.map(({ group, name }) => `${group}: ${name}`)).toEqual([]);
});
