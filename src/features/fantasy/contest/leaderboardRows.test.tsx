/*
 * Checks which actions leaderboardRows gives to each row, and in which order the rows come, for
 * three states of a contest. Nothing is rendered: the props are read straight from the returned
 * elements and written as short strings.
 */
import { leaderboardRows } from './leaderboardRows';

/**
 * Three distinct mocks, told apart by identity, so a row passes only if it carries the very
 * function handed in.
 */
const actions = { onOpenMine: jest.fn(), onViewTeam: jest.fn(), onCompare: jest.fn() };
const standing = (entryNo: string) => ({ entryNo, displayName: entryNo, points: 0 });
const rows = ['a', 'b', 'c', 'd'].map(standing);
/**
 * Gives 'nothing' for undefined, and also for a function that isn't one of the three.
 */
const nameOf = (action: unknown) =>
  Object.entries(actions).find(([, known]) => known === action)?.[0] ?? 'nothing';

test.each<[string, { revealed: boolean; canView: boolean }, string[]]>([
  [
    'before the start only one’s own teams open, and stand first',
    { revealed: false, canView: true },
    ['b onOpenMine nothing', 'd onOpenMine nothing', 'a nothing nothing', 'c nothing nothing'],
  ],
  [
    'from the start on who has paid sees all teams',
    { revealed: true, canView: true },
    ['a onViewTeam onCompare', 'b onViewTeam nothing', 'c onViewTeam onCompare', 'd onViewTeam nothing'],
  ],
  [
    'who hasn’t paid sees none',
    { revealed: true, canView: false },
    ['a nothing nothing', 'b nothing nothing', 'c nothing nothing', 'd nothing nothing'],
  ],
])('%s', (_case, state, offered) => {
  // Own entries sit second and fourth, so moving them to the front changes the order visibly: a,
  // b, c, d becomes b, d, a, c.
  const mineEntryNos = new Set(['b', 'd']);
  const board = leaderboardRows({ rows, mineEntryNos, ...state, ...actions });
  expect(
    board.map(({ key, element }) => {
      const { onOpen, onCompare } = element.props as Record<string, unknown>;
      return `${key} ${nameOf(onOpen)} ${nameOf(onCompare)}`;
    }),
  ).toEqual(offered);
});
