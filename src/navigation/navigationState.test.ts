/*
 * Checks how far back a wanted screen lies, which routes count as a given market or name, and
 * which navigator the counting takes place in. The states are plain objects, so no router runs.
 */
import {
  activeStackState,
  isMarketRoute,
  isNamedRoute,
  type NavigatorState,
  stepsBackTo,
} from './navigationState';

const market = (id: string) => ({ name: 'market/[id]', params: { id } });
/**
 * Index 3 shows the second market 101, with market 7 above it. The search covers 0 to 2 and finds
 * 101 at 1, so the way back is 3 - 1 = 2.
 */
const stack: NavigatorState = {
  index: 3,
  routes: [{ name: '(tabs)' }, market('101'), { name: 'order/[orderId]' }, market('101'), market('7')],
};

test.each([
  ['two below', { ...stack, index: 2 }, isMarketRoute('101'), 1],
  ['the nearest of two, and never the shown one', stack, isMarketRoute('101'), 2],
  ['above the shown one only', stack, isMarketRoute('7'), 0],
  ['by name', stack, isNamedRoute('(tabs)'), 3],
  ['no index means that the last one shows', { routes: stack.routes }, isMarketRoute('101'), 1],
  ['no state yet', null, isMarketRoute('101'), 0],
])('the way back: %s', (_case, state, isWanted, steps) => {
  expect(stepsBackTo(state, isWanted)).toBe(steps);
});

test('a market number is compared in full, also on the page of a resolved market', () => {
  const resolved = { name: 'market/[id]/resolved', params: { id: '101' } };
  expect(isMarketRoute('101')(resolved)).toBe(true);
  expect(isMarketRoute('10')(resolved)).toBe(false);
  const switched = { name: 'market/[id]', params: { id: '101', chosen: '102' } };
  // The chosen market replaces the one in the address, so 101 no longer matches.
  expect([isMarketRoute('101')(switched), isMarketRoute('102')(switched)]).toEqual([false, true]);
  expect(isNamedRoute('portfolio')({ name: 'portfolio/index' })).toBe(true);
});

test('screens are counted in the innermost navigator that has any', () => {
  // The navigator of "b" has no routes, so the descent stops one level above it.
  const inner: NavigatorState = { routes: [{ name: 'a' }, { name: 'b', state: { routes: [] } }] };
  expect(activeStackState({ routes: [{ name: '__root', state: inner }] })).toBe(inner);
  expect(activeStackState(undefined)).toBeNull();
});
