import { getPriorityMembership } from './priorityMembership';

jest.mock('./organizations', () => ({
  ...jest.requireActual<object>('./organizations'),
  sistemaOrgId: 'system',
}));

const make = (organizationId: string, updated_at: string, ...accessible_product_ids: string[]) => ({
  accessible_product_ids,
  _embedded: { membership: { updated_at }, organization: { id: organizationId } },
});
const old = make('old', '2024-01-01T00:00:00Z', 'vantel-sistema');
const recent = make('recent', '2026-01-01T00:00:00Z', 'vantel-sistema', 'vantel-ludrel');
const equal = make('equal', '2026-01-01T00:00:00Z', 'vantel-sistema');
const system = make('system', '2020-01-01T00:00:00Z', 'vantel-sistema');
const testPrep = make('prep', '2026-05-01T00:00:00Z', 'vantel-provix');
const games = make('games', '2026-06-01T00:00:00Z', 'vantel-ludrel');

test.each([
  ['the newest of this app', [old, recent, equal, games, testPrep], recent],
  ["the system's own organisation, however old", [old, recent, system], system],
  ['the test-prep product before the games', [games, testPrep], testPrep],
  ['the games alone', [games], games],
  ['none', [make('other', '', 'unknown')], undefined],
])('opens %s', (_, results, expected) => {
  expect(getPriorityMembership(results)).toBe(expected);
});
