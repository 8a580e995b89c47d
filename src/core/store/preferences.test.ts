/*
 * Runs the app's real stores against a mocked AsyncStorage to check what the preferences become
 * after a start and what is written back. `start` describes the phone's storage and hands over to
 * `restored`, which loads a fresh copy of the store modules and moves the fake clock on until the
 * persistor has bootstrapped. Storage behaviour for later writes has to be set after a start,
 * because `restored` installs a `setItem` that succeeds and stores nothing.
 */
import type { Preferences } from './preferences';

/**
 * Jest moves `jest.mock` above this line and lets its factory use outside variables only if their
 * names begin with "mock". The factory runs at the first `require`, when this constant is already
 * set.
 */
const mockStorage = { getItem: jest.fn(), setItem: jest.fn(), removeItem: jest.fn() };
jest.mock('@react-native-async-storage/async-storage', () => ({ __esModule: true, default: mockStorage }));

const INITIAL: Preferences = {
  theme: 'light',
  locale: 'en',
  casinoStake: 50,
  appSurface: 'opinion',
  categoryOrder: [],
  hiddenCategories: [],
};

/** What the persistence layer leaves in the storage: each field is JSON of its own. */
const record = (fields: object) =>
  JSON.stringify(
    Object.fromEntries(Object.entries(fields).map(([key, value]) => [key, JSON.stringify(value)])),
  );

/**
 * redux-persist puts "persist:" before the key of the persist config.
 */
const RECORD = 'persist:preferences';
const LEGACY = 'velnu:prefs';

/** Starts the app's stores on a phone that holds these entries, and waits for the gate. */
async function start(entries: Record<string, string>) {
  // Looks the key up at each call, so a later start also sees what was written into the same
  // object meanwhile.
  mockStorage.getItem.mockImplementation(async (key: string) => entries[key] ?? null);
  return restored();
}

async function restored() {
  mockStorage.setItem.mockImplementation(async () => {});
  // Without this, a second `require` would return the first store with its state.
  jest.resetModules();
  const { store, persistor } = require('./index') as typeof import('./index');
  // The async variant also lets promises settle between timers; a storage that never answers must
  // be given up within this time.
  await jest.advanceTimersByTimeAsync(4000);
  expect(persistor.getState().bootstrapped).toBe(true);
  return { store, preferences: store.getState().preferences };
}

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

// Each row holds a name, the storage entries and the fields that differ from INITIAL, so `{}` at
// the end means plain defaults. In the third row the order list loses its empty, repeated and
// numeric items, and the stake '100' falls back to 50 because it is a string.
test.each([
  ['a first start', {}, {}],
  [
    'a full record',
    {
      [RECORD]: record({
        ...INITIAL,
        theme: 'system',
        locale: 'gu',
        casinoStake: 500,
        hiddenCategories: ['a'],
      }),
    },
    { theme: 'system', locale: 'gu', casinoStake: 500, hiddenCategories: ['a'] },
  ],
  [
    'values that no screen understands',
    {
      [RECORD]: record({
        theme: 'blue',
        locale: 'fr',
        casinoStake: '100',
        appSurface: 7,
        categoryOrder: ['a', '', 'a', 3, 'b'],
        hiddenCategories: 'a',
      }),
    },
    { categoryOrder: ['a', 'b'] },
  ],
  [
    'the old name of the dark theme',
    { [RECORD]: record({ theme: 'prux', currency: 'INR' }) },
    { theme: 'dark' },
  ],
  [
    'an update from the first versions',
    { [LEGACY]: JSON.stringify({ state: { theme: 'dark', locale: 'hi', casinoStake: 100 } }) },
    { theme: 'dark', locale: 'hi', casinoStake: 100 },
  ],
  [
    'a record beside that of the first versions',
    { [RECORD]: record({ theme: 'light' }), [LEGACY]: JSON.stringify({ state: { theme: 'dark' } }) },
    {},
  ],
  ['a legacy record that is damaged', { [LEGACY]: '{"state":' }, {}],
  ['a record that is damaged', { [RECORD]: '{"theme":' }, {}],
])('restores %s', async (_case, entries, expected) => {
  const { preferences } = await start(entries);
  expect(preferences).toMatchObject({ ...INITIAL, ...expected });
  // The row with the old theme name also stores a currency, which must not reach the state.
  expect(preferences).not.toHaveProperty('currency');
});

test.each([
  ['fails', () => Promise.reject(new Error('disk'))],
  ['never answers', () => new Promise(() => {})],
])('opens with the defaults when the storage %s', async (_case, getItem) => {
  mockStorage.getItem.mockImplementation(getItem);
  expect((await restored()).preferences).toMatchObject(INITIAL);
});

test('a choice is stored, and a full phone does not undo it', async () => {
  const { store } = await start({});
  const { setTheme } = require('./preferences') as typeof import('./preferences');
  // Set after the start, since `restored` would replace it.
  mockStorage.setItem.mockImplementation(() => Promise.reject(new Error('full')));
  store.dispatch(setTheme('dark'));
  await jest.advanceTimersByTimeAsync(100);
  expect(mockStorage.setItem).toHaveBeenLastCalledWith(RECORD, expect.stringContaining('dark'));
  expect(store.getState().preferences.theme).toBe('dark');
});

test('two browser tabs don’t undo each other’s choices', async () => {
  const entries: Record<string, string> = { [RECORD]: record(INITIAL) };
  const first = await start(entries);
  const { setCasinoStake, setTheme } = require('./preferences') as typeof import('./preferences');
  const second = await start(entries);
  // Makes `entries` the storage that both stores share, as tabs of one browser do.
  mockStorage.setItem.mockImplementation(async (key: string, value: string) => void (entries[key] = value));
  first.store.dispatch(setTheme('dark'));
  await jest.advanceTimersByTimeAsync(100);
  // The second store still holds the light theme in memory; writing all its fields would undo the
  // first one's choice.
  second.store.dispatch(setCasinoStake(500));
  second.store.dispatch(setCasinoStake(100));
  await jest.advanceTimersByTimeAsync(100);
  expect((await start(entries)).preferences).toMatchObject({ theme: 'dark', casinoStake: 100 });
});

test('a category that comes back stands last', async () => {
  const { store } = await start({});
  const { hideCategory, setCategoryOrder, showCategory } =
    require('./preferences') as typeof import('./preferences');
  store.dispatch(setCategoryOrder(['x', 'y']));
  store.dispatch(hideCategory('x'));
  // Hiding twice must leave one entry, and the order list keeps the hidden category.
  store.dispatch(hideCategory('x'));
  expect(store.getState().preferences).toMatchObject({ categoryOrder: ['x', 'y'], hiddenCategories: ['x'] });
  store.dispatch(showCategory('x'));
  expect(store.getState().preferences).toMatchObject({ categoryOrder: ['y', 'x'], hiddenCategories: [] });
});
