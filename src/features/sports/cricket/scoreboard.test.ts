/*
 * Checks what a cricket board shows, from the provider's snapshot or an event's own score line to
 * the teams, rates, chase, balls and crests on screen. Most live cases start from one snapshot of
 * a chase and override the fields they are about, then map it to a board and compare a few of its
 * values. Tables of phrases and titles pin down when a note counts as a result and what counts as
 * cricket. Only the highlight test carries state from one step to the next, so its looks must stay
 * in order.
 */
import type { MatchLiveCommentary, MatchLiveSnapshot } from '@/market/liveTypes';

import { detectNewBallHighlight, type SeenBalls } from './ballHighlights';
import {
  cricketScoreboardFromScore,
  dummyScoreboardForEvent,
  eventCricketScore,
  eventCricketScoreboard,
  isCricketEvent,
  isCricketMatch,
  teamCodeFromName,
  usesCricketScoreboard,
} from './eventScoreboard';
import {
  isEmptyCricketScoreboard,
  liveCricketScoreboard,
  mapMatchLiveSnapshotToScoreboardView,
  NO_SCORE,
  parseScoresFull,
  tellsCricketResult,
} from './scoreboard';
import { withDistinctCodes, withScoreboardTeamImages } from './scoreboardTeams';

/**
 * Both flags are false unless a case sets them, so a ball of '6' has to be recognised by its score
 * text alone.
 */
const ball = (eventId: string, score: string, fields: Partial<MatchLiveCommentary> = {}) => ({
  eventId,
  event: 'ball',
  over: '4',
  score,
  four: false,
  six: false,
  ...fields,
});
/**
 * A chase in its last overs: 180 to get with 170 on the board leaves 10 runs, and 18.2 overs are
 * 110 of 120 balls, which leaves 10 balls. Null for the score gives a snapshot without a live
 * score, while `fields` replaces whole top-level parts and does not merge into them.
 */
function aSnapshot(score: Partial<MatchLiveSnapshot['liveScore']> | null, fields = {}): MatchLiveSnapshot {
  const team = (teamId: number, shortName: string, scoresFull: string | null) => {
    return { teamId, name: `Team ${shortName}`, shortName, scoresFull };
  };
  return {
    matchInfo: {
      title: '',
      shortTitle: '',
      formatStr: ' t20 ',
      statusNote: null,
      teamA: team(1, 'Aa', '179/6 (20 ov)'),
      teamB: team(2, 'Bb', null),
    },
    liveScore: score && {
      overs: 18.2,
      runs: 170,
      wickets: 3,
      runrate: 9.2727,
      requiredRunrate: 6,
      target: 180,
      ...score,
    },
    liveInning: null,
    commentaries: [],
    receivedAt: 1,
    ...fields,
  };
}

test('the side that bats is team B, whichever it is in the feed', () => {
  // With neither a live inning nor a star, the feed's second team is taken to bat.
  const second = mapMatchLiveSnapshotToScoreboardView(aSnapshot({}));
  expect([second.teamA.score, second.teamB.code, second.teamB.score, second.crr]).toEqual([
    '179/6',
    'BB',
    '170/3',
    '9.27',
  ]);
  // The id in the live inning decides here, so the feed's first team moves to side B.
  const liveInning = { battingTeamId: 1, scoresFull: null, equations: null };
  const first = mapMatchLiveSnapshotToScoreboardView(aSnapshot({}, { liveInning }));
  expect([first.teamA.code, first.teamB.code]).toEqual(['BB', 'AA']);

  // Without a live inning, the star before the innings of the feed's first team has the same
  // effect.
  const { matchInfo } = aSnapshot({});
  const teamA = { ...matchInfo.teamA, scoresFull: '*170/3 (18.2 ov)' };
  const starred = aSnapshot({}, { matchInfo: { ...matchInfo, teamA } });
  expect(mapMatchLiveSnapshotToScoreboardView(starred).teamB).toMatchObject({ code: 'AA', score: '170/3' });
});

test.each([
  ['*250/10 (70 ov) & 160/3 (17 ov)', {}, '250/10 & 170/3'],
  ['160/3 (17 ov)', {}, '170/3'],
  ['250/10 (70 ov) & *0/0', {}, '250/10 & 170/3'],
  [null, {}, '170/3'],
  ['250/10 (70 ov) & 160/3 (17 ov)', null, '250/10 & 160/3'],
])('a team with %s keeps its earlier innings while it bats', (scoresFull, live, score) => {
  const { matchInfo, ...snapshot } = aSnapshot(live);
  const teamB = { ...matchInfo.teamB, scoresFull };
  // The last innings of the text is the one in play and gives way to the live 170/3, since the
  // text may lag behind at 160/3. Without a live score nothing is replaced, and both innings come
  // from the text.
  const board = liveCricketScoreboard({ ...snapshot, matchInfo: { ...matchInfo, teamB } });
  expect(board.teamB.score).toBe(score);
});

test.each([
  ['both told', {}, ['9.27', '6.00']],
  ['no required one', { requiredRunrate: null }, ['9.27', NO_SCORE]],
  ['a required one of nothing', { requiredRunrate: 0 }, ['9.27', NO_SCORE]],
  ['no score', null, [NO_SCORE, NO_SCORE]],
])('the run rates with %s', (_case, score, rates) => {
  // A required rate of 0 shows as a dash just like an unknown one, because it says nothing about a
  // chase.
  const { crr, rrr } = liveCricketScoreboard(aSnapshot(score));
  expect([crr, rrr]).toEqual(rates);
});

test.each([
  ['a chase', {}, ' t20 ', 10, 10, 'Team Bb need 10 in 10 balls'],
  ['more than is needed', { runs: 184, overs: 20.3 }, 'T20', 0, 0, 'Team Bb need 0 in 0 balls'],
  ['a match without a known length', {}, 'Test', null, null, 'Team Bb batting'],
  ['the first innings', { target: 0 }, 'T20', null, null, 'Team Bb batting'],
])('%s', (_case, score, formatStr, runsNeeded, ballsLeft, statusLine) => {
  const snapshot = aSnapshot(score);
  const { matchInfo } = snapshot;
  // In the second case 180 - 184 and 120 - 123 would fall below zero, so both are held at 0. A
  // format that has no entry in the table of overs, such as Test, gives no chase, even though the
  // target is 180.
  const board = mapMatchLiveSnapshotToScoreboardView({ ...snapshot, matchInfo: { ...matchInfo, formatStr } });
  expect(board).toMatchObject({ runsNeeded, ballsLeft, statusLine });
});

test('the over in progress, in bowling order and without the talk between', () => {
  const commentaries = [
    ball('1', '4', { over: '3' }),
    ball('2', '1wd'),
    ball('x', '', { event: 'overend' }),
    ball('3', '0', { event: 'wicket' }),
  ];
  // The newest delivery sets the over, 4, and the chips begin after the last delivery of another
  // over, which is ball 1. The wicket is labelled W instead of its score of 0, and the wide keeps
  // its own text.
  const { currentOverBalls } = mapMatchLiveSnapshotToScoreboardView(aSnapshot({}, { commentaries }));
  expect(currentOverBalls).toEqual([
    { key: '2', label: '1wd', kind: 'dot' },
    { key: '3', label: 'W', kind: 'wicket' },
  ]);
});

test.each([
  ['*154/3 (18.2 ov)', '154/3', '18.2'],
  ['250/10 (49.4 ov) & 120/2d (30)', '250/10 & 120/2d', '30'],
  ['154/3', '154/3', ''],
  ['*0/0', '0/0', ''],
  ['307/10 & *151/10 (50.2 ov)', '307/10 & 151/10', '50.2'],
  ['250/10 (50 ov) & abc', '250/10 (50 ov) & abc', ''],
  [' ', NO_SCORE, ''],
])('innings written %p', (text, score, overs) => {
  // The overs are those of the last innings, so 49.4 is dropped in favour of 30. One part that
  // cannot be read leaves the whole text as it came, without overs, rather than showing half of
  // it.
  expect(parseScoresFull(text)).toEqual({ score, overs });
});

test.each([
  ['India won by 8 wickets', true],
  ['India won in the Super Over', true],
  ['Toss won by India. India won by 8 wickets', true],
  ['Toss won by India', false],
  ['India won the toss', false],
  ['Match tied', true],
  ['Match tied (India won the Super Over)', true],
  ['Match tied (Super Over: India won)', true],
  ['Match tied - Super Over to follow', false],
  ['Match tied, going to a Super Over', false],
  ['Match tied (Super Over in progress)', false],
  ['Day 5: Match drawn', true],
  ['Match awarded to India', true],
  ['5 penalty runs awarded to India', false],
  ['Match Cancelled', true],
  ['Rain stops play and match abandoned', true],
  ['Day 3: Match abandoned', true],
  ['Day 3 abandoned', false],
  ['Day 3: Abandoned due to rain', false],
  ['Day 1: play called off', false],
  ['Play called off due to rain', true],
  [null, false],
])('"%s" is a result: %p', (note, isResult) => expect(tellsCricketResult(note)).toBe(isResult));

test('each ball is cheered once, when it is the newest', () => {
  const looks: [string, MatchLiveCommentary[], string | null][] = [
    ['the first look', [ball('1', '6')], null],
    ['a four more', [ball('1', '6'), ball('2', '4')], 'four 2'],
    ['the same again', [ball('1', '6'), ball('2', '4')], null],
    ['a cut, then three at once', [ball('3', '6'), ball('4', 'w'), ball('5', '1')], null],
    ['the scorer corrects the newest', [ball('5', '4', { four: true })], 'four 5'],
    ['a cut, with a six at the end', [ball('6', '6'), ball('7', '6')], 'six 7'],
  ];
  // What one look returns as seen is the input of the next, so a look moved or left out changes
  // the results after it. The six of ball 3 stays silent because ball 5 is already newer, yet ball
  // 5 is cheered later, when its score is corrected to a four.
  let seen: SeenBalls | null = null;
  for (const [look, commentaries, expected] of looks) {
    const found = detectNewBallHighlight(seen, commentaries);
    seen = found.seen;
    const told = found.highlight && `${found.highlight.kind} ${found.highlight.eventId}`;
    // The name of the look is on both sides only so that a failure shows which step it was.
    expect([look, told]).toEqual([look, expected]);
  }
});

test.each([
  ['the other way round', ['Team Bb', 'Team Aa'], ['a.png', 'b.png']],
  ['strangers', ['Yes', 'No'], ['b.png', 'a.png']],
])('crests of a market that names its teams: %s', (_case, [first, second], expected) => {
  // The board has Team Aa on side A. In the first case the crossed order scores 4 + 4 against 0,
  // so the crests swap. "Yes" and "No" score 0 either way, and the teams' given order stands. The
  // spaces around b.png are trimmed.
  const board = withScoreboardTeamImages(mapMatchLiveSnapshotToScoreboardView(aSnapshot({})), [
    { name: first, imageUrl: ' b.png ' },
    { name: second, imageUrl: 'a.png' },
  ]);
  expect([board.teamA.imageUrl, board.teamB.imageUrl]).toEqual(expected);
});

test('two teams of one code go by their names', () => {
  const board = mapMatchLiveSnapshotToScoreboardView(aSnapshot({}));
  const codes = ({ teamA, teamB }: typeof board) => [teamA.code, teamB.code];
  expect(codes(withDistinctCodes(board))).toEqual(codes(board));
  // Only the code of side B is changed, so the names still differ and can take the place of both
  // codes.
  const alike = { ...board, teamB: { ...board.teamB, code: board.teamA.code } };
  expect(codes(withDistinctCodes(alike))).toEqual([board.teamA.name, board.teamB.name]);
});

const TEAMS = {
  homeTeamName: 'India',
  homeTeamShortName: 'IND',
  awayTeamName: 'Australia',
  awayTeamShortName: 'AUS',
};

// Has it words of cricket, is it cricket, and is there a match with a score?
test.each<[string, string, object, [boolean, boolean, boolean]]>([
  ['India vs Australia', 'cricket', {}, [true, true, true]],
  ['2nd T20I', 'Cricket', { metadata: TEAMS }, [true, true, true]],
  ['Eliminator', 'cricket', { externalFixtureId: 'entity:1' }, [true, true, true]],
  ['India W vs Australia W', '', {}, [true, true, true]],
  ['IPL 2027 Winner', 'cricket', { metadata: { competition: 'IPL' } }, [true, true, false]],
  ['IPL 2027 Winner', '', {}, [true, true, false]],
  ['MI vs CSK', 'ipl_2027', {}, [false, true, true]],
  ['Kohli vs Rohit: more runs in IPL?', 'cricket', {}, [true, true, false]],
  ['India vs Australia: who wins?', 'cricket', { metadata: TEAMS }, [true, true, true]],
  ['Will PM Modi visit Japan?', 'general_event', {}, [true, false, false]],
  ['Will PM Modi visit Japan?', '', {}, [true, true, false]],
  ['Patna vs Odisha', 'kabaddi', { metadata: TEAMS, externalFixtureId: '7' }, [true, false, false]],
  ['Chelsea Women vs Arsenal Women', 'football', {}, [true, false, false]],
])('%s (%s, %j)', (title, eventType, fields, expected) => {
  // The three answers do not follow from one another: "MI vs CSK" has no cricket words but is a
  // match by its type, while the kabaddi event has such words and is neither. A question with "vs"
  // in it is a match only where something else, such as the team names in the metadata, backs it.
  const event = { title, eventType, ...fields };
  expect([usesCricketScoreboard(event), isCricketEvent(event), isCricketMatch(event)]).toEqual(expected);
});

test.each([
  ['the teams of the event', TEAMS, null, 'IND — AUS —'],
  ['those of a score line without names', TEAMS, { homeScore: '3/0 (1 ov)' }, 'IND — AUS —'],
  [
    'those of its score line',
    TEAMS,
    { homeTeam: 'India A', awayTeam: 'Oman', homeScore: '3/0' },
    'IA 3/0 OMA —',
  ],
  ['its title, where nothing else tells', null, null, 'IND — AUS —'],
])('a match is headed by %s', (_case, metadata, cricketScore, shown) => {
  // The longer title goes with the cases that have metadata. Without metadata, the plain title has
  // to yield both codes by itself. A score line that names no teams is dropped along with its 3/0,
  // since nobody could tell whose runs they are.
  const title = metadata ? 'India vs Australia, 2nd T20I' : 'India vs Australia';
  const { teamA, teamB } = eventCricketScoreboard({ title, metadata, cricketScore });
  expect([teamA, teamB].map(({ code, score }) => `${code} ${score}`).join(' ')).toBe(shown);
});

test.each([
  ['Mumbai Indians', 'MI'],
  ['12 Strikers', 'STR'],
  ['Royal Challengers Pune', 'RC'],
  ['', 'TM'],
])('the code of %p', (name, code) => expect(teamCodeFromName(name)).toBe(code));

test.each([
  ['one side has batted', '90/2 (10 ov)', null, 'A', '9.00'],
  ['the star tells who bats', '150/9 (20 ov)', '*30/1 (4.3 ov)', 'B', '6.67'],
  ['both have, and nobody is marked', '150/9 (20 ov)', '151/3 (19 ov)', undefined, NO_SCORE],
  ['nobody has', null, null, undefined, NO_SCORE],
])("a board of the event's own line: %s", (_case, homeScore, awayScore, battingSide, crr) => {
  const line = eventCricketScore({ cricketScore: { homeTeam: 'A B', awayTeam: 'C', homeScore, awayScore } })!;
  // The rate is worked out in balls: 4.3 overs are 27 balls, or 4.5 overs, and 30 / 4.5 is 6.67.
  // When both have batted and no star marks either, no side is chosen and the rate stays a dash.
  const board = cricketScoreboardFromScore(line);
  expect([board.battingSide, board.crr, isEmptyCricketScoreboard(board)]).toEqual([
    battingSide,
    crr,
    homeScore === null,
  ]);
});

test('a demo board is the same on every phone', () => {
  const board = dummyScoreboardForEvent({ title: 'Mumbai vs Chennai', eventNo: '7', eventType: 'politics' });
  // The two calls get separate but equal events, so the numbers must come from the event's fields
  // and not from chance or from the object itself.
  expect(board).toEqual(
    dummyScoreboardForEvent({ title: 'Mumbai vs Chennai', eventNo: '7', eventType: 'politics' }),
  );
  // The two shares are shown as parts of one whole, so rounding must not make them 99 or 101.
  expect(board.sideA.pct + board.sideB.pct).toBe(100);
  expect([board.sideA.code, board.sideB.name]).toEqual(['MUM', 'Chennai']);
});
