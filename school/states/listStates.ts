import { activityStates } from './activityStates';
import { boxStates } from './boxStates';
import { chapterStates } from './chapterStates';
import { lifeStates } from './lifeStates';
import { markStates } from './markStates';
import { peopleStates } from './peopleStates';
import { planStates } from './planStates';
import { openSample, type Place, type States } from './sample';

// Lists what screens can show, and who of the sample meets it: node --import tsx school/states/listStates.ts

const groups: Record<string, States> = {
  ...activityStates,
  ...chapterStates,
  Caixas: boxStates,
  Marcações: markStates,
  ...lifeStates,
  Planejamento: planStates,
  Pessoas: peopleStates,
};

type Found = { group: string; name: string; places: Place[] };

export const findStates = (now: Date): Found[] => {
  const school = openSample(now);
  return Object.entries(groups).flatMap(([group, states]) =>
    Object.entries(states).map(([name, find]) => ({ group, name, places: find(school) })),
  );
};

/** Names one person who meets a state, and how many others do. That is lia if she does: most people try her first. */
const describe = (places: Place[]): string => {
  const place = places.find(({ who }) => who === 'lia') ?? places[0];
  const others = new Set(places.map(({ who }) => who)).size - 1;
  return place ? `${place.who}: ${place.where}${others ? ` (e mais ${others})` : ''}` : 'NINGUÉM';
};

if (require.main === module) {
  let last = '';
  for (const { group, name, places } of findStates(new Date())) {
    if (group !== last) console.log(`\n${group}`);
    last = group;
    console.log(`  ${name.padEnd(66)} ${describe(places)}`);
    if (!places.length) process.exitCode = 1;
  }
}
