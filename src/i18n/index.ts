import './pluralRules'; // before i18next, which looks for them while it loads
import i18next from 'i18next';
import { initReactI18next } from 'react-i18next';

import { store } from '@/core/store';
import { coerceLocale, DEFAULT_LOCALE, LOCALE_CODES, setLocale, type Locale } from '@/core/store/preferences';

import { en } from './en';

export const i18n = i18next;

/** All namespaces of a language are one bundle: they are the first part of each key. */
const BUNDLE = 'translation';

/**
 * A start waits this long for the texts of another language, which come beside the code. Then the app stays in English
 * until the next one: nothing changes under the reader's eyes.
 */
const START_PATIENCE_MS = 10_000;

const LOADERS = {
  en: async () => en,
  hi: async () => (await import('./hi')).hi,
  gu: async () => (await import('./gu')).gu,
} satisfies Record<Locale, () => Promise<object>>;

/** Fetches the texts of a language ahead of `initI18n`. */
export const fetchTexts = (locale: unknown): Promise<object> => LOADERS[coerceLocale(locale)]();

let starting: Promise<void> | undefined;
let isReady = false;
let wanted: Locale = DEFAULT_LOCALE;

/** Only the first call starts anything; later ones wait for it, whatever language they name. */
export function initI18n(locale: string = store.getState().preferences.locale): Promise<void> {
  starting ??= start(coerceLocale(locale));
  return starting;
}

/** Whether texts can be drawn. */
export const isI18nReady = () => isReady;

/** With English texts it is ready when it returns. */
async function start(code: Locale) {
  i18n.on('languageChanged', tellPage);
  const english = i18n.use(initReactI18next).init({
    initAsync: false,
    lng: DEFAULT_LOCALE,
    fallbackLng: DEFAULT_LOCALE,
    supportedLngs: LOCALE_CODES,
    resources: { [DEFAULT_LOCALE]: { [BUNDLE]: en } },
    defaultNS: BUNDLE,
    nsSeparator: false,
    interpolation: { escapeValue: false }, // nothing here is markup: a team's "&" stays "&"
    react: { useSuspense: false },
  });
  isReady = code === DEFAULT_LOCALE;
  await english;
  if (isReady) return;
  const shown = showLocale(code).catch(() => {});
  await Promise.race([shown, new Promise((resolve) => setTimeout(resolve, START_PATIENCE_MS))]);
  wanted = i18n.language as Locale;
  isReady = true;
}

/** For screen readers and the browser's own translator. */
function tellPage(language: string) {
  if (typeof document !== 'undefined') document.documentElement.lang = language;
}

/**
 * Stores the language and shows it. Rejects when its texts cannot be fetched; the app then stays in
 * the language it shows, and the stored choice is the one from before.
 */
export async function changeAppLocale(locale: unknown): Promise<void> {
  const code = coerceLocale(locale);
  const before = store.getState().preferences.locale;
  store.dispatch(setLocale(code));
  try {
    await showLocale(code);
  } catch (error) {
    if (wanted === code) store.dispatch(setLocale(before));
    throw error;
  }
}

/** The language asked for last wins, however long the texts of an earlier one take. */
async function showLocale(code: Locale) {
  wanted = code;
  await ensureBundle(code);
  if (wanted === code && i18n.language !== code) await i18n.changeLanguage(code);
}

async function ensureBundle(code: Locale) {
  if (i18n.hasResourceBundle(code, BUNDLE)) return;
  i18n.addResourceBundle(code, BUNDLE, await LOADERS[code](), true, true);
}
