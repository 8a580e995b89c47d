/*
 * Plays the selection functions against a match of the sandbox servers, so that the app's rules
 * and the servers' are held against each other in both directions. The servers are started once
 * for all the tests and stopped after them. The tests go through openMatch, which reads a squad as
 * the app would and offers a tap helper that starts from an empty team.
 */
import { fantasyOf } from '../../../../sandbox/fantasy/fantasy';
import { createRandom } from '../../../../sandbox/random';
import { startServers, type Servers } from '../../../../sandbox/servers';
import { squadAnswer } from '../../../../sandbox/wire/fantasy';
import { asFantasyPlayersPayload } from '../data/players';
import { isLegalLineup } from '../data/teamRules';
import { nameCaptain, nameViceCaptain, NOBODY, picksOf, togglePlayer } from './selection';

let servers: Servers;
beforeAll(async () => {
  servers = await startServers({ port: 0, clock: 'still' });
});
afterAll(async () => servers.stop());

function openMatch() {
  // Takes the first listed match that isn't locked; without one the test fails here.
  const match = fantasyOf(servers.world).listed.find(({ isLocked }) => !isLocked)!;
  const { players, rules } = asFantasyPlayersPayload(squadAnswer(match));
  const pool = new Map(players.map((player) => [player.pid, player]));
  // Each tap works on the result of the one before. A refused player leaves the team as it was, so
  // the line-up may come out shorter than the ids given, and an id given twice would be taken out
  // again.
  const tap = (pids: readonly string[]) =>
    pids.reduce((held, pid) => togglePlayer(held, pid, pool, rules), NOBODY).lineup;
  return { match, pool, rules, tap };
}

test('whoever taps at random never has a full team that the servers refuse', () => {
  const { match, pool, rules, tap } = openMatch();
  const { account } = servers.signIn('+919811100201');
  const random = createRandom(7);
  let full = 0;
  for (let round = 0; round < 300; round += 1) {
    const pids = tap([...pool.keys()].sort(() => random.next() - 0.5));
    if (pids.length < rules.squadSize) continue; // the credits ran out
    full += 1;
    expect(isLegalLineup(picksOf(pids, pool), rules)).toBe(true);
    // The first two ids are sure to be two different players, since a line-up holds nobody twice.
    match.save(account, { pids, captainPid: pids[0]!, viceCaptainPid: pids[1]! });
  }
  // Short teams are skipped above, so without this line the test would pass even if no round ever
  // filled a team.
  expect(full).toBeGreaterThan(50);
});

test('every team that the servers take can be tapped together, in any order', () => {
  const { match, tap } = openMatch();
  for (const { pids } of match.crowdTeams) {
    expect(tap(pids)).toEqual(pids);
    // Only the length is compared here, as the line-up follows the order of the taps; one refused
    // player would make it shorter.
    expect(tap(pids.toReversed())).toHaveLength(pids.length);
  }
});

test('one player leads in one way only, and not at all once taken out', () => {
  const { pool, rules } = openMatch();
  const [first, second] = [...pool.keys()] as [string, string];
  // The first player is now captain and the second vice-captain, which is where the three checks
  // below start from.
  const led = nameViceCaptain(nameCaptain({ ...NOBODY, lineup: [first, second] }, first), second);
  expect(nameCaptain(led, second)).toMatchObject({ captainId: second, viceCaptainId: null });
  expect(nameViceCaptain(led, first)).toMatchObject({ captainId: null, viceCaptainId: first });
  // Taking out the captain leaves that place empty; the vice-captain stays what they were and
  // doesn't move up.
  expect(togglePlayer(led, first, pool, rules)).toEqual({
    lineup: [second],
    captainId: null,
    viceCaptainId: second,
  });
});
