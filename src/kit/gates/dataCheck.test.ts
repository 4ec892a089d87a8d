import type { Resource } from '@/data/resources/Resource';
import type { ResourceStatus } from '@/data/resources/state/resourceState';
import { checkAgain, checkFirst, type DataCheck, getGateStatus, startCheck } from './dataCheck';
import { getResolvedResources, type ResourceSpecs } from './resourceSpecs';

/** Reads "name:status:data". Only the data "unfit" fail the check. The status "failed" is a refresh that failed. */
function make(text: string): Resource | undefined {
  const [name = '', status = 'success', isFit = ''] = text.split(':');
  if (status === 'unnamed') return undefined;
  const isFailed = status === 'failed';
  return {
    status: isFailed ? 'success' : (status as ResourceStatus),
    data: isFit || status,
    lastFetchError: isFailed ? new Error() : undefined,
    params: {},
    config: { name },
    dependencies: [],
    __isResource: true,
    __fetchable: false,
  };
}

/** Draws a gate once for each text. Returns what it shows and fetches: "!" marks what is fetched even if fresh. */
function draw(texts: string[]): string[] {
  let check: DataCheck | undefined;
  let before: Resource[] = [];
  return texts.map((text) => {
    if (text === 'settled') {
      if (check?.status === 'first_check_failed') check = { ...check, isSettled: true };
      return '';
    }
    const specs: ResourceSpecs = Object.fromEntries(
      text.split(' ').map((one, place) => [place, { resource: make(one), check: (data: unknown) => data !== 'unfit' }]),
    );
    const current: DataCheck = check ?? startCheck(specs);
    const step = check ? checkAgain(current, specs, before, true) : checkFirst(current, specs);
    check = step.check;
    before = getResolvedResources(specs);
    const fetched = [
      ...[...(step.visit ?? []), ...(step.fetch ?? [])].map(({ config }) => config.name),
      ...(step.refetch ?? []).map(({ config }) => `${config.name}!`),
    ];
    return [getGateStatus(check, specs), ...fetched].join(' ');
  });
}

const unfit = 'a:success:unfit';

test.each<[string, [drawn: string, shown: string][]]>([
  [
    'data that are there',
    [
      ['a b', 'success a b'],
      ['a b', 'success'],
    ],
  ],
  [
    'data that arrive',
    [
      ['a:initial', 'loading a'],
      ['a:pending', 'loading'],
      ['a', 'success'],
    ],
  ],
  [
    'a refresh',
    [
      ['a:refreshing', 'refreshing a'],
      ['a', 'success'],
    ],
  ],
  [
    'a failure that may pass',
    [
      ['a b:transient_error', 'transient_error a b'],
      ['a b:pending', 'loading'],
      ['a b', 'success'],
    ],
  ],
  ['a failure for good', [['a:transient_error b:permanent_error', 'permanent_error a b']]],
  [
    'another resource in place of the first',
    [
      ['a', 'success a'],
      ['b:initial', 'loading b'],
      ['b:pending', 'loading'],
      ['b', 'success'],
    ],
  ],
  [
    'one that cannot be named yet',
    [
      ['a:initial b:unnamed', 'loading a'],
      ['a:pending b:unnamed', 'loading'],
      ['a:pending b:initial', 'loading b'],
      ['a b', 'success'],
    ],
  ],
  [
    'nothing that can be named',
    [
      ['a:unnamed', 'loading'],
      ['a:unnamed', 'loading'],
      ['a', 'success a'],
    ],
  ],
  [
    'one that is still not named after a refetch of the others',
    [
      ['a b:unnamed', 'loading a!'],
      ['a:refreshing b:unnamed', 'loading'],
      ['a b:unnamed', 'permanent_error'],
    ],
  ],
  [
    'unfit data that a refetch mends',
    [
      [unfit, 'loading a!'],
      ['a:refreshing:unfit', 'loading'],
      ['a', 'success'],
    ],
  ],
  [
    'unfit data that stay',
    [
      [unfit, 'loading a!'],
      ['a:refreshing:unfit', 'loading'],
      [unfit, 'permanent_error'],
      ['a', 'permanent_error'],
    ],
  ],
  [
    'unfit data whose refetch changes nothing',
    [
      [unfit, 'loading a!'],
      [unfit, 'loading'],
      ['settled', ''],
      [unfit, 'permanent_error'],
    ],
  ],
  [
    'unfit data whose refetch fails, then succeeds',
    [
      [unfit, 'loading a!'],
      ['a:refreshing:unfit', 'loading'],
      ['a:failed:unfit', 'transient_error'],
      ['a:refreshing:unfit', 'transient_error'],
      ['a', 'success'],
    ],
  ],
  [
    'data that become unfit',
    [
      ['a', 'success a'],
      [unfit, 'loading'],
      [unfit, 'loading a!'],
    ],
  ],
  [
    'unfit data under ever new names',
    [
      [unfit, 'loading a!'],
      ...['b', 'c', 'd', 'e'].flatMap((name): [string, string][] => [
        [`${name}:refreshing:unfit`, `loading ${name}`],
        [`${name}:success:unfit`, `loading ${name}!`],
      ]),
      ['f:refreshing:unfit', 'loading f'],
      ['f:success:unfit', 'permanent_error'],
    ],
  ],
])('%s', (_, steps) => {
  expect(draw(steps.map(([drawn]) => drawn))).toEqual(steps.map(([, shown]) => shown));
});

test('signed out, a gate does not ask again and again for what waits for a session', () => {
  const specs = { a: make('a:waiting_dependency') };
  const before = getResolvedResources(specs);
  const fetchedBy = (isSignedIn: boolean) =>
    checkAgain({ status: 'unchecked' }, specs, before, isSignedIn).fetch?.length;
  expect([fetchedBy(false), fetchedBy(true)]).toEqual([undefined, 1]);
});
