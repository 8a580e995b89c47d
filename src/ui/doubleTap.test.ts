/*
 * Drives the double-tap guard on a clock moved by hand: `performance.now()` returns `nowMs`, and
 * frames wait in a queue for `drawFrame`. `tap` moves the clock on, presses for 50 ms and tells
 * whether the press counted, so its times are gaps between taps.
 */
import { beginPress, endPress, forgetTaps, tellChange, tellForm, tellTurn } from './doubleTap';

let nowMs = 0;
/** Whether the tap counts. */
function tap(afterMs: number, x = 100): boolean {
  nowMs += afterMs;
  const counts = !beginPress({ x, y: 500, atMs: nowMs, target: 1 });
  nowMs += 50;
  endPress(nowMs);
  return counts;
}

const frames: (() => void)[] = [];
function drawFrame(ms = 0) {
  nowMs += ms;
  // `splice` empties the queue first, so a frame requested by a callback waits for the next call;
  // `openForm` therefore draws twice.
  for (const begin of frames.splice(0)) begin();
}
function openForm() {
  tellForm();
  drawFrame();
  drawFrame();
}

beforeAll(() => {
  jest.spyOn(performance, 'now').mockImplementation(() => nowMs);
  globalThis.requestAnimationFrame = (begin) => frames.push(() => begin(nowMs));
});
beforeEach(forgetTaps);

test('a thumb that taps on presses nothing new until it has paused, even if it wanders', () => {
  expect([tap(0), tap(450)]).toEqual([true, true]); // nothing has changed yet
  tellChange();
  // Each tap lies at most 20 from the one before, within the spot of 24, though the last is 50
  // from the first.
  expect([tap(450, 110), tap(800, 130), tap(1100, 150)]).toEqual([false, false, false]);
  expect([tap(1250, 150), tap(450, 150)]).toEqual([true, true]);
});

test.each([
  ['a form that a slow thumb has opened is taken in sooner', openForm, 800, 870],
  ['what was turned is turned back by no double tap', tellTurn, 250, 350],
])('%s', (_case, tell, tooSoonMs, laterMs) => {
  tap(0);
  tellChange(); // the sheet, before its form
  tell();
  // Ignored taps start the wait anew: the second comes 800 + 50 + 800 = 1650 ms after the opening
  // tap and is still refused.
  expect([tap(tooSoonMs), tap(tooSoonMs), tap(laterMs)]).toEqual([false, false, true]);
});

test.each([
  ['while it is being drawn', 1, [1000], [false]],
  ['as soon as it is seen, and again', 2, [400, 500], [false, true]],
  ['by a thumb that taps on', 2, [400, 450, 400], [false, false, false]],
  ['once it can have been read', 2, [870], [true]],
])('a form that comes long after the tap on its spot, pressed %s', (_case, framesDrawn, apartMs, count) => {
  tap(0);
  tellChange(); // the sheet
  nowMs += 3000;
  tellForm();
  for (let drawn = 0; drawn < framesDrawn; drawn += 1) drawFrame(300);
  // In the second row the form has been seen for 400 ms at the first press, under 850, and for 400
  // + 50 + 500 = 950 at the next. That gap of 500 is enough, because the long pause before has
  // lowered the wait to 500.
  expect(apartMs.map((afterMs) => tap(afterMs))).toEqual(count);
});

test.each([
  ['a tap elsewhere', () => tap(100, 200)],
  ['typing, Escape or Back', forgetTaps],
])('%s ends the wait', (_case, act) => {
  tap(0);
  tellChange();
  expect(tap(450)).toBe(false);
  act();
  expect(tap(100)).toBe(true);
});
