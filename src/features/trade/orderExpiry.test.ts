/*
 * Holds the expiry rules against a fixed clock, from the choice in the sheet to the time that an
 * order carries. Times are built in local time and compared as ISO text, so the expectations hold
 * in whatever zone the tests run.
 */
import { expiryToStartFrom, pickedExpiry, resolveEndOfDayExpiry, resolveOrderExpiry } from './orderExpiry';

/** Local time, as the user's clock shows it. */
const at = (day: number, hour = 0, minute = 0) => new Date(2028, 0, day, hour, minute);
const iso = (...time: Parameters<typeof at>) => at(...time).toISOString();
/**
 * Seven January at 15:00, as months count from 0; each case is earlier or later than this moment.
 */
const nowMs = at(7, 15).getTime();
const endOfDay = new Date(2028, 0, 7, 23, 59, 59, 999).toISOString();

test.each([
  ['a market that closes tomorrow', iso(8, 18), endOfDay],
  ['a market that closes in an hour', iso(7, 16), iso(7, 16)],
  ['a market that trades on past its time', iso(7, 14), endOfDay],
  ['a market without an end', null, endOfDay],
])('the end of the day for %s', (_case, closesAtIso, expiresAt) => {
  // A close at 14:00 has already passed, so it no longer limits anything and the day's end stands.
  expect(resolveEndOfDayExpiry(closesAtIso, nowMs)).toBe(expiresAt);
});

const custom = { expirationEnabled: true, expiryType: 'datetime', orderKind: 'limit' } as const;
const until = (expiresAt: string) => ({ expiryType: 'datetime', expiresAt });
const untilCancelled = { expiryType: 'gtc', expiresAt: null };

test.each([
  ['switched off again', { ...custom, expirationEnabled: false, expiresAt: iso(9) }, untilCancelled],
  [
    'until cancelled, with a time from before',
    { ...custom, expiryType: 'gtc', expiresAt: iso(9) },
    untilCancelled,
  ],
  ['end of day', { ...custom, expiryType: 'market_close', expiresAt: null }, until(endOfDay)],
  ['a time of its own, also at market', { ...custom, orderKind: 'market', expiresAt: iso(9) }, until(iso(9))],
  ['a time that was never picked', { ...custom, expiresAt: null }, null],
  ['a time that has passed since', { ...custom, expiresAt: iso(7, 14) }, null],
  ['none picked, at market', { ...custom, orderKind: 'market', expiresAt: null }, untilCancelled],
] as const)('an order says when it ends: %s', (_case, chosen, sent) => {
  // Without a usable time a limit order gives null, so that the user can be asked, while a market
  // order falls back to until cancelled.
  expect(resolveOrderExpiry({ ...chosen, closesAtIso: null }, nowMs)).toEqual(sent);
});

test.each([
  ['within the limits', at(8), at(1, 14, 30), iso(8, 14, 30)],
  ['earlier today', at(7), at(1, 9), new Date(nowMs).toISOString()],
  ['after the close', at(8), at(1, 20), iso(8, 18)],
])('a picked time %s', (_case, day, time, expiresAt) => {
  // Only hour and minute are taken from the second date, so its day, the 1st, has no effect. 20:00
  // is cut to the close at 18:00, and 9:00 today is lifted to now.
  expect(pickedExpiry(day, time, iso(8, 18), nowMs)).toBe(expiresAt);
});

test('the date dialog starts at a date that it offers', () => {
  // A week from the 7th is the 14th at the same hour; the close on the 8th pulls that back, and a
  // time already past moves up to now.
  expect(expiryToStartFrom(null, null, nowMs)).toEqual(at(14, 15));
  expect(expiryToStartFrom(null, iso(8, 18), nowMs)).toEqual(at(8, 18));
  expect(expiryToStartFrom(iso(7, 10), iso(8, 18), nowMs)).toEqual(at(7, 15));
});
