/*
 * Tests how the app picks, loads and switches its language, with the real store beside it. The
 * imports here are types only; `startApp` requires the modules anew for each test, because the
 * language state lives in module variables that would otherwise carry over. Each test then starts
 * i18n and compares the shown language with the stored one.
 */
import type * as I18n from './index';
import type * as Store from '@/core/store';

type App = typeof I18n & typeof Store;

const { PluralRules } = Intl;

/** A fresh start of the app, on an engine without plural rules, as the phone's is. */
function startApp(): App {
  // This has to come before the `require` below: the plural rules are filled in while `./index`
  // loads.
  Reflect.deleteProperty(Intl, 'PluralRules');
  let app = {} as App;
  // Both modules load in one isolated registry, so the store returned here is the same one that
  // `./index` reads and writes.
  jest.isolateModules(() => {
    app = { ...require('./index'), ...require('@/core/store') };
  });
  return app;
}

afterEach(() => {
  // Without this, later tests could not load Hindi either.
  jest.dontMock('./hi');
  Object.assign(Intl, { PluralRules });
});

test.each([
  // Hindi counts 0 as one, English does not.
  ['hi', 'fantasy.teamsMade', 0, '0 टीम'],
  ['hi', 'fantasy.teamsMade', 2, '2 टीमें'],
  ['en', 'fantasy.teamsMade', 0, '0 Teams'],
  ['en', 'fantasy.teamsMade', 1, '1 Team'],
  ['en', 'auth.attemptsRemaining', 1, '1 attempt remaining.'],
  ['en', 'auth.attemptsRemaining', 2, '2 attempts remaining.'],
  ['en', 'fantasy.lbEndsInDays', 1, 'Ends in 1 day'],
] as const)('%s: %s with %d', async (locale, key, count, text) => {
  const { i18n, initI18n } = startApp();
  await initI18n(locale);
  expect(i18n.t(key, { count })).toBe(text);
});

test('a text that a language lacks is English, counted the English way, with values as they are', async () => {
  const { i18n, initI18n } = startApp();
  await initI18n('hi');
  i18n.addResourceBundle(
    'en',
    'translation',
    { late: { a_one: '{{count}} {{name}}', a_other: '{{count}} {{name}}s' } },
    true,
  );
  // Hindi would count 0 as one and pick `a_one`; the English rule picks `a_other`, hence the "s"
  // at the end.
  expect(i18n.t('late.a', { count: 0, name: 'R&D $t(common.yes)', defaultValue: '' })).toBe(
    '0 R&D $t(common.yes)s',
  );
  expect(i18n.t('market.closedTradeTitle', { defaultValue: 'Market closed' })).toBe('Market closed');
});

test('the first start decides the language; the stored one counts when none is named', async () => {
  const { i18n, initI18n, store } = startApp();
  store.dispatch({ type: 'preferences/setLocale', payload: 'gu' });
  // The first call reads "gu" from the store; the second gets the same promise, and its "hi" is
  // ignored.
  await Promise.all([initI18n(), initI18n('hi')]);
  expect(i18n.language).toBe('gu');
  expect(i18n.t('common.yes')).toBe('હા');
});

test('the language chosen last is shown, though an earlier one arrives later', async () => {
  const { i18n, initI18n, changeAppLocale, store } = startApp();
  await initI18n('fr');
  expect(i18n.language).toBe('en');
  // `null` falls back to English, whose texts are there already, so Hindi arrives when it is no
  // longer wanted.
  await Promise.all([changeAppLocale('hi'), changeAppLocale(null)]);
  expect([i18n.language, store.getState().preferences.locale]).toEqual(['en', 'en']);
  await changeAppLocale('hi');
  expect([i18n.language, store.getState().preferences.locale]).toEqual(['hi', 'hi']);
});

test('a language whose texts cannot be fetched leaves the app as it was', async () => {
  // Set up before the start, so that the lazy import of Hindi meets it.
  jest.doMock('./hi', () => {
    throw new Error('offline');
  });
  const { i18n, initI18n, changeAppLocale, store } = startApp();
  await initI18n('hi');
  expect(i18n.language).toBe('en');
  await changeAppLocale('gu');
  await expect(changeAppLocale('hi')).rejects.toThrow('offline');
  expect([i18n.language, store.getState().preferences.locale]).toEqual(['gu', 'gu']);
});
