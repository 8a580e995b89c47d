/*
 * Runs the team screen inside the real providers and router against a fake server, and checks what
 * the user sees, which saves are sent and where the app goes. Each test sets `squad`, `teams` and
 * `answer`, calls `open`, and then works by button names. The server reads these variables at each
 * request, so changing one in mid-test changes the next reply. Time moves only through `settle`,
 * which has to follow whatever starts a request or a timer.
 */
import { router, Stack } from 'expo-router';
import { act, cleanup, fireEvent, renderRouter, screen } from 'expo-router/testing-library';

import { onLongUnknown } from '@/api/makeSure';
import { type FakeAnswer, type FakeRequest, serve, tokens } from '@/auth/fakeServer.fixture';
import { signOut } from '@/auth/sessionOperations';
import { setTokens } from '@/auth/tokenStore';
import { store } from '@/core/store';
import { appPath } from '@/navigation/links';
import { Providers } from '@/shell/Providers';

import { FantasyTeamScreen } from './FantasyTeamScreen';

/**
 * The index in this list becomes part of the `pid`, so RCB0 is a WK, RCB7 a BOWL and CSK6 a BOWL
 * too.
 */
const ROLES = ['WK', 'BAT', 'BAT', 'BAT', 'AR', 'AR', 'BOWL', 'BOWL'];
/**
 * Eight players a side at 8 credits each: the eleven of `lineup` cost 88 of 100, and its eight
 * from RCB just meet `maxFromOneSide`. One more from RCB would break that limit.
 */
const players = ['RCB', 'CSK'].flatMap((team) =>
  ROLES.map((role, at) => ({
    pid: `${team}${at}`,
    fullName: `${team} Player${at}`,
    teamShortName: team,
    role,
    credit: 8,
  })),
);
const band = { min: 1, max: 8 };
const rules = {
  squadSize: 11,
  creditCap: 100,
  maxFromOneSide: 8,
  roles: { WK: band, BAT: band, AR: band, BOWL: band },
};
/** All of the first side, and three of the other. */
const lineup = players.slice(0, 11).map(({ pid }) => pid);
const saved = { teamNo: 't-1', label: 'T1', lineup, captainPid: 'RCB0', viceCaptainPid: 'CSK0' };

/**
 * Advances the timers twice, so that what the first turn sets off can finish in the second. The
 * time that passes is therefore double the argument: `settle(4500)` moves the clock by 9 seconds.
 */
const settle = async (ms = 50) => {
  for (const _turn of [1, 2]) await act(() => jest.advanceTimersByTimeAsync(ms));
};
const button = (name: string) => screen.getByRole('button', { name });
const press = async (name: string) => {
  fireEvent.press(button(name));
  await settle();
};

/**
 * Read by the fake server when a request comes in, not when `open` is called, and set back before
 * each test.
 */
let squad: typeof players;
let teams: FakeAnswer;
let answer: FakeAnswer | Promise<FakeAnswer>;
beforeEach(() => {
  squad = players;
  teams = { body: [saved] };
  answer = { body: saved };
});
// Screens are unmounted before the sign-out, so none of them reacts to it. The store is shared by
// all tests here, which is why the session has to end between them.
afterEach(async () => {
  cleanup();
  await act(async () => store.dispatch(signOut()));
  await settle();
});

/** Saves get none until the returned function is called. */
function holdAnswer() {
  let arrive = (_answer: FakeAnswer) => {};
  answer = new Promise((resolve) => {
    arrive = resolve;
  });
  return arrive;
}

/**
 * Mounts the screen for a team or, with null, for a new one. `sent` filters the request log down
 * to writes of teams, so a count of it is not disturbed by reloads of lists.
 */
async function open(teamNo: string | null, joinContestNo: string | null = null) {
  // Ten minutes ahead, which is longer than any test here lets pass, so the lineup does not lock
  // on the way.
  const lineupLockAt = new Date(Date.now() + 600_000).toISOString();
  const requests = serve({
    'GET /v1/users/me': { body: { id: '7' } },
    'GET /v1/fantasy/matches': { body: [] },
    'GET /v1/fantasy/matches/m/contests': { body: { contests: [] } },
    'GET /v1/fantasy/matches/m/players': () => ({ body: { rules, lineupLockAt, players: squad } }),
    'GET /v1/fantasy/matches/m/teams': () => teams,
    'POST /v1/fantasy/matches/m/teams': () => answer,
    'PATCH /v1/fantasy/matches/m/teams/t-1': () => answer,
  });
  await setTokens(tokens('a', 900_000));
  const Layout = () => (
    <Providers>
      <Stack />
    </Providers>
  );
  // Two routes share this component, so going from `/team` to `/again` mounts a fresh screen with
  // none of the first one's state.
  const Team = () => <FantasyTeamScreen cricketMatchId="m" {...{ teamNo, joinContestNo }} />;
  const app = renderRouter(
    {
      _layout: Layout,
      team: Team,
      again: Team,
      'fantasy/match/[cricketMatchId]/index': () => null,
    },
    { initialUrl: '/team' },
  );
  await settle();
  const sent = () => requests.filter(({ route }: FakeRequest) => /^(POST|PATCH) .*teams/.test(route));
  return { app, sent };
}

test('a team whose list could not be had is never opened as an empty one', async () => {
  teams = { status: 500, body: {} };
  await open('t-1');
  await settle(20_000); // as long as it is asked for again by itself
  // "Next" belongs to the pick step, so its absence shows that no builder was drawn for the failed
  // list.
  expect(screen.queryByText('Next')).toBeNull();
  teams = { body: [saved] };
  await press('Try again');
  expect(screen.getByText('11 / 11')).toBeOnTheScreen();
});

test('who has left the squad is replaced, and not sent again', async () => {
  // The saved team still names RCB7, but the squad no longer has him: eleven ids give ten picks.
  squad = players.filter(({ pid }) => pid !== 'RCB7');
  const { sent } = await open('t-1');
  expect(screen.getByText('10 / 11')).toBeOnTheScreen();
  await press('Add CSK Player6');
  await press('Next');
  await press('Save team');
  expect(sent()).toHaveLength(1);
  expect(sent()[0]!.body).toEqual({
    pids: [...lineup.filter((pid) => pid !== 'RCB7'), 'CSK6'],
    captainPid: 'RCB0',
    viceCaptainPid: 'CSK0',
  });
});

test('a new team that arrived although nothing came back is not made twice', async () => {
  const { app, sent } = await open(null);
  const tellUnknown = jest.fn();
  const stop = onLongUnknown(tellUnknown);
  for (const pid of lineup) await press(`Add ${players.find((one) => one.pid === pid)!.fullName}`);
  await press('Next');
  fireEvent.press(screen.getAllByRole('button', { name: 'C' })[0]!);
  // Index 8 of the lineup is CSK0, so the new team equals `saved` in players, captain and
  // vice-captain.
  fireEvent.press(screen.getAllByRole('button', { name: 'VC' })[8]!);
  // Both ways of learning the outcome are closed: the save ends in a 504 and the list of teams
  // fails too.
  teams = { status: 500, body: {} };
  answer = { status: 504, body: {} };
  await press('Save team');
  await settle(4500);
  expect(tellUnknown).toHaveBeenCalledTimes(1);
  stop();
  // The button is disabled while the outcome is open, so this press must not lead to a second
  // request.
  await press('Saving…');
  expect(sent()).toHaveLength(1);
  teams = { body: [saved, { ...saved, teamNo: 't-2' }] }; // the user had one like it
  await settle(5000);
  expect(sent()).toHaveLength(1);
  expect(app.getPathname()).toBe('/fantasy/match/m');
});

test('a refused save keeps the team; a double tap saves once, and the contest is asked for on the way out', async () => {
  const { app, sent } = await open(null, '7001');
  for (const pid of lineup) await press(`Add ${players.find((one) => one.pid === pid)!.fullName}`);
  await press('Next');
  fireEvent.press(screen.getAllByRole('button', { name: 'C' })[0]!);
  fireEvent.press(screen.getAllByRole('button', { name: 'VC' })[1]!);

  answer = { status: 422, body: { code: 'credit_cap' } };
  await press('Save team');
  expect(screen.getByText('The team is over the credit cap.')).toBeOnTheScreen();

  // Leaves the second save pending, so that the double tap and the attempt to change captain both
  // fall while it is under way.
  const arrive = holdAnswer();
  const saveButton = button('Save team');
  fireEvent.press(saveButton);
  fireEvent.press(saveButton);
  await settle();
  // What has been sent is what is shown until the answer is there.
  fireEvent.press(screen.getAllByRole('button', { name: 'C' })[4]!);
  expect(screen.getByText('2x')).toBeOnTheScreen();
  expect(screen.getAllByRole('button', { name: 'C' })[0]).toBeSelected();
  arrive({ body: { ...saved, teamNo: 't-2' } });
  await settle();
  // One is the refused save and one is the double tap, which must count once.
  expect(sent()).toHaveLength(2);
  expect(sent()[1]!.body).toEqual({ pids: lineup, captainPid: 'RCB0', viceCaptainPid: 'RCB1' });
  expect(store.getState().ui.fantasyJoinRequest).toMatchObject({
    contestNo: '7001',
    cricketMatchId: 'm',
    teamNo: 't-2',
  });
  expect(app.getPathname()).toBe('/fantasy/match/m');
});

async function openAgain() {
  // Replaces the route and so drops the first screen, while its save is still pending outside it.
  act(() => router.replace(appPath('/again')));
  await settle();
}

test('while a team is saved on a bad line others can be built, and only its double waits', async () => {
  const pickTeam = async (viceCaptain: number) => {
    for (const pid of lineup) await press(`Add ${players.find((one) => one.pid === pid)!.fullName}`);
    await press('Next');
    fireEvent.press(screen.getAllByRole('button', { name: 'C' })[0]!);
    fireEvent.press(screen.getAllByRole('button', { name: 'VC' })[viceCaptain]!);
  };
  // Both saves of this test get this same promise, so one call of `arrive` answers them together.
  const arrive = holdAnswer();
  const { sent } = await open(null);
  await pickTeam(1);
  await press('Save team');
  expect(button('Saving…')).toBeDisabled();

  await openAgain();
  await pickTeam(1);
  expect(button('Saving…')).toBeDisabled();
  // Another vice-captain makes the body differ from the one under way, and so the save opens
  // again.
  fireEvent.press(screen.getAllByRole('button', { name: 'VC' })[2]!);
  await press('Save team');
  expect(sent()).toHaveLength(2);
  arrive({ body: saved });
  await settle();
});

test('who opens a team again whose change is still on its way finds it as it was sent', async () => {
  const arrive = holdAnswer();
  await open('t-1');
  await press('Next');
  fireEvent.press(screen.getAllByRole('button', { name: 'C' })[3]!);
  await press('Save team');
  await openAgain();
  expect(button('Saving…')).toBeDisabled();
  // The reply still names RCB0 as captain. That RCB3 stays selected below shows that the screen
  // keeps what was sent.
  arrive({ body: saved });
  await settle();
  await press('Next');
  expect(screen.getAllByRole('button', { name: 'C' })[3]).toBeSelected();
});
