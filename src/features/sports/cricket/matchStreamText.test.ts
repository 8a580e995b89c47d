/*
 * Checks the way from the raw text of a match's event stream to its readings: cutting text into
 * events, folding these into one reading, deciding when a request has run long enough, and reading
 * the JSON of an event or a document. Small builders make valid input, and a case changes just the
 * part it is about. The tests share only constants and pure builders, so their order does not
 * matter.
 */
import { parseMatchLiveResponse, parseMatchStreamerEnvelope } from './matchDocument';
import {
  consumeSseBuffer,
  foldMatchSseLines,
  isSseCatchUpFrame,
  shouldRecycleMatchStream,
} from './matchStreamText';

const team = (team_id: unknown, short_name: string) => ({ team_id, name: `Team ${short_name}`, short_name });
const aDocument = (live: unknown = {}) => ({
  match_info: { title: 'A vs B', teama: team(1, 'a'), teamb: team('2', 'b') },
  live,
});
/**
 * The runs differ from event to event, so that the expected value tells which one was emitted.
 */
const anEvent = (runs: unknown) =>
  JSON.stringify({
    payload: { response: aDocument({ live_score: { overs: 1, runs, wickets: 0, runrate: 6 } }) },
  });
const SUBSCRIBED = JSON.stringify({ type: 'subscribed' });

test('text that is cut anywhere gives the same events', () => {
  const text = ': hello\n\nevent: x\ndata:{\ndata: "a":  1\ndata:}\n\ndata:  two\n\ndata: not yet';
  const whole = consumeSseBuffer(text);
  expect(whole).toEqual({ dataLines: ['{\n"a":  1\n}', ' two'], rest: 'data: not yet' });
  // A cut may fall inside `data:` or between the two line breaks that end an event, so what the
  // first call left over must go in front of the next text.
  for (let at = 0; at <= text.length; at += 1) {
    const first = consumeSseBuffer(text.slice(0, at));
    const second = consumeSseBuffer(first.rest + text.slice(at));
    expect([...first.dataLines, ...second.dataLines]).toEqual(whole.dataLines);
  }
});

test.each<[string, string[], number | null, boolean]>([
  ['nothing before all is repeated', [anEvent(1), anEvent(2)], null, false],
  ['the newest that was repeated, once', [anEvent(1), anEvent(2), SUBSCRIBED], 2, true],
  ['what is live rather than what is repeated', [anEvent(1), SUBSCRIBED, anEvent(3), 'noise'], 3, true],
])('a batch tells %s', (_case, lines, runs, caughtUp) => {
  // In the second case 1 and 2 are held back as `replay` until the subscribed frame comes, and
  // then 2 alone is emitted. In the third, the live 3 wins over the held 1, and `noise` is
  // skipped.
  const folded = foldMatchSseLines(lines, { caughtUp: false, replay: null });
  expect([folded.emit?.liveScore?.runs ?? null, folded.caughtUp]).toEqual([runs, caughtUp]);
});

test('only a short frame says that all is repeated', () => {
  // Spaces after the object keep it valid JSON, so the length alone decides.
  const padded = (length: number) => SUBSCRIBED.padEnd(length);
  expect([256, 257].map((length) => isSseCatchUpFrame(padded(length)))).toEqual([true, false]);
});

test.each([
  [512_000, 1, true, 512_000, false],
  [600_000, 512_000, false, 0, true],
  [512_000, 0, false, 0, true],
  [200_000, 0, true, 179_999, false],
  [200_000, 0, true, 180_000, true],
  [200_000, 0, false, 180_000, false],
])('a request with %i characters, %i of them pending, caught up %s since %i', (total, pending, ...rest) => {
  // One pending character holds back a request of 512,000, while 512,000 pending ones end it even
  // within an event. The limit of 180,000 counts only after the catch-up.
  const [caughtUp, since, isDone] = rest;
  expect(shouldRecycleMatchStream(total, pending, caughtUp, since)).toBe(isDone);
});

test.each<[string, unknown, boolean]>([
  ['another type', { type: 'ping', payload: { response: aDocument() } }, false],
  ['a payload as text', { payload: JSON.stringify({ response: aDocument() }) }, true],
  ['the document beside the payload', { type: null, payload: {}, response: aDocument() }, true],
  ['no payload', { response: aDocument() }, false],
  ['broken text', { payload: '{' }, false],
  ['one team', { payload: { response: { match_info: { teama: team(1, 'a') } } } }, false],
])('an event with %s', (_case, envelope, isRead) => {
  expect(parseMatchStreamerEnvelope(JSON.stringify(envelope)) !== null).toBe(isRead);
});

test('a wrong field costs no more than itself', () => {
  const ball = (i: number) => ({ event_id: `${i}`, event: 'ball', over: '1', score: 4, four: 1 });
  const live = {
    live_score: { overs: '12.3', runs: ' 90 ', wickets: 2, runrate: 7, required_runrate: 'soon' },
    live_inning: { batting_team_id: 'x' },
    commentaries: [...Array.from({ length: 40 }, (_, i) => ball(i)), { event: 'ball' }, null],
  };
  const snapshot = parseMatchLiveResponse(aDocument(live))!;
  expect(snapshot.liveScore).toEqual({
    overs: 12.3,
    runs: 90,
    wickets: 2,
    runrate: 7,
    requiredRunrate: null,
    target: 0,
  });
  expect(snapshot.liveInning).toBeNull();
  // Of 42 entries the two unusable ones go first, then the newest 36 of the other 40 stay, which
  // begin at id 4.
  expect(snapshot.commentaries).toHaveLength(36);
  expect(snapshot.commentaries[0]).toEqual({
    eventId: '4',
    event: 'ball',
    over: '1',
    score: '4',
    four: false,
    six: false,
  });
  // Empty runs must not pass for 0, so the whole score is given up.
  const halfScore = { live_score: { ...live.live_score, runs: '' } };
  expect(parseMatchLiveResponse(aDocument(halfScore))!.liveScore).toBeNull();
});
