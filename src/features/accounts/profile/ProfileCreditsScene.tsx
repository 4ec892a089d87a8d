import designer from '@/img/credits/designer.png';
import developer from '@/img/credits/developer.png';
import productOwner from '@/img/credits/productOwner.png';
import supporter from '@/img/credits/supporter.png';
import tester from '@/img/credits/tester.png';
import type { ScreenNavigator } from '@/kit/navigation';
import { type Person, ProfileCreditsPage } from './ProfileCreditsPage';

/** Sorted by name. Fields of work stand in for people, until those who make the app want to be named. */
const people: Person[] = [
  { name: 'Atendimento', file: supporter, job: 'SUP' },
  { name: 'Desenvolvimento', file: developer, job: 'DEV' },
  { name: 'Design', file: designer, job: 'DSG' },
  { name: 'Produto', file: productOwner, job: 'PO' },
  { name: 'Qualidade', file: tester, job: 'QA' },
];

export const ProfileCreditsScene = ({ navigator }: { navigator: ScreenNavigator }) => (
  <ProfileCreditsPage onClosePress={() => navigator.pop()} people={people} />
);
