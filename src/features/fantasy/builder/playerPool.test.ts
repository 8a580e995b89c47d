/*
 * Covers the pool's filter, sort and split with small made-up players, comparing the resulting
 * order of ids as one string. Each player starts from the same plain defaults, so a test names
 * just the fields that it is about.
 */
import type { FantasyPlayer } from '../data/players';
import {
  filterPool,
  nextPlayerSort,
  type PlayerSort,
  recentKind,
  sortPlayers,
  splitBySide,
} from './playerPool';

const player = (pid: string, fields: Partial<FantasyPlayer> = {}): FantasyPlayer => ({
  pid,
  fullName: pid,
  teamShortName: 'RCB',
  role: 'BAT',
  credit: 8,
  selectedByPct: 0,
  avgPoints: 0,
  points: 0,
  announcedXi: false,
  ...fields,
});
const pids = (players: readonly FantasyPlayer[]) => players.map(({ pid }) => pid).join(' ');

test('recent form means the last match until an eleven is announced, and meets the role filter', () => {
  const pool = [player('a', { playedLastMatch: true }), player('b', { playedLastMatch: true, role: 'WK' })];
  // The kind is worked out from the same players that are then filtered, so a single announced
  // player is enough to change what recent means for all.
  const recent = (players: FantasyPlayer[], role: 'WK' | null) =>
    pids(filterPool(players, { role, recentOnly: true }, recentKind(players)));
  expect(recent([...pool, player('c')], null)).toBe('a b');
  expect(recent([...pool, player('c')], 'WK')).toBe('b');
  // Once c is announced, a and b drop out although they played the last match.
  expect(recent([...pool, player('c', { announcedXi: true })], null)).toBe('c');
});

test('a sort runs largest, smallest, off; equals keep their order, and credits sent as text count as numbers', () => {
  const pool = [
    player('ten', { credit: '10' }),
    player('nine', { credit: '9.5' }),
    player('none', { credit: '?' }),
    player('ten too', { credit: 10 }),
  ];
  const orders: string[] = [];
  // Starts on another key, so the first tap on credits has to begin at the largest instead of
  // carrying on from 'asc'.
  let sort: PlayerSort | null = { key: 'avg', direction: 'asc' };
  for (const _tap of [1, 2, 3]) {
    sort = nextPlayerSort(sort, 'credits');
    orders.push(pids(sortPlayers(pool, sort)));
  }
  // '10' and 10 tie and keep their order in both directions, while the unreadable '?' ranks below
  // 9.5. The third tap gives null and with it the pool's own order.
  expect(orders).toEqual(['ten ten too nine none', 'none nine ten ten too', 'ten nine none ten too']);
});

test('whoever is not of the first side stands in the second column', () => {
  const pool = [player('a', { teamShortName: 'CSK' }), player('b'), player('c', { teamShortName: '' })];
  expect(splitBySide(pool, ['RCB', 'CSK']).map(pids)).toEqual(['b', 'a c']);
  // Without any side the first column stays empty, and nobody is lost, not even the player whose
  // team name is empty.
  expect(splitBySide(pool, []).map(pids)).toEqual(['', 'a b c']);
});
