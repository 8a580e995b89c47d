/*
 * Holds the choices made on this device as a Redux slice, along with the rules for bringing them
 * back from storage. Whatever is read, from the current record or from the legacy entry, passes
 * through `coercePreferences`, which turns it into a complete set of known values. Screens read
 * single fields through the hooks and change them through `usePreferencesActions`. A new field
 * needs a place in the state, in `coercePreferences` and in the whitelist of the persist config,
 * or it won't survive a restart.
 */
import { bindActionCreators, createSlice, type PayloadAction } from '@reduxjs/toolkit';
import { useMemo } from 'react';
import type { PersistConfig, PersistedState } from 'redux-persist';

import { coerceCasinoStake, DEFAULT_CASINO_STAKE } from '../casinoStake';

import { readOneOf, readRecord } from '../read';
import { coerceCategoryIdList } from './categoryRow';
import { useAppDispatch, useAppSelector } from './hooks';
import { persistStorage, sharedRecordStorage } from './persistStorage';

/**
 * The types below are derived from these lists, so the runtime checks and the compiler accept the
 * same values.
 */
const THEMES = ['system', 'light', 'dark'] as const;
const APP_SURFACES = ['opinion', 'fantasy'] as const;
export const LOCALE_CODES = ['en', 'hi', 'gu'] as const;

export type ThemePreference = (typeof THEMES)[number];
export type AppSurface = (typeof APP_SURFACES)[number];
export type Locale = (typeof LOCALE_CODES)[number];

export const DEFAULT_THEME: ThemePreference = 'light';
export const DEFAULT_APP_SURFACE: AppSurface = 'opinion';
export const DEFAULT_LOCALE: Locale = 'en';

export interface LocaleOption {
  value: Locale;
  label: string;
  nativeLabel: string;
  shortLabel: string;
}

export const LOCALE_OPTIONS: readonly LocaleOption[] = [
  { value: 'en', label: 'English', nativeLabel: 'English', shortLabel: 'EN' },
  { value: 'hi', label: 'Hindi', nativeLabel: 'हिन्दी', shortLabel: 'HI' },
  { value: 'gu', label: 'Gujarati', nativeLabel: 'ગુજરાતી', shortLabel: 'GUJ' },
];

/** Choices that belong to the device, not to the account: they stay through sign-outs and restarts. */
export interface Preferences {
  theme: ThemePreference;
  locale: Locale;
  /** Rupees. */
  casinoStake: number;
  /**
   * The stored choice; `useAppSurface` decides whether it takes effect.
   */
  appSurface: AppSurface;
  categoryOrder: string[];
  /**
   * Kept apart from the order: a hidden id may still stand in `categoryOrder`.
   */
  hiddenCategories: string[];
}

const initialState: Preferences = {
  theme: DEFAULT_THEME,
  locale: DEFAULT_LOCALE,
  casinoStake: DEFAULT_CASINO_STAKE,
  appSurface: DEFAULT_APP_SURFACE,
  categoryOrder: [],
  hiddenCategories: [],
};

/** "prux" is what the dark theme was called in phones that stored it long ago. */
export function coerceTheme(value: unknown): ThemePreference {
  return value === 'prux' ? 'dark' : readOneOf(value, THEMES, DEFAULT_THEME);
}

export const coerceAppSurface = (value: unknown): AppSurface =>
  readOneOf(value, APP_SURFACES, DEFAULT_APP_SURFACE);

/**
 * Comparing with `some` accepts an unknown value without a cast, which `includes` on this typed
 * list would not.
 */
export const isLocale = (value: unknown): value is Locale => LOCALE_CODES.some((code) => code === value);

export const coerceLocale = (value: unknown): Locale => (isLocale(value) ? value : DEFAULT_LOCALE);

/** The language's name in that language. */
export function localeDisplayLabel(code: string): string {
  // 'hi' gives 'हिन्दी'; a code without an option is returned as it is.
  return LOCALE_OPTIONS.find(({ value }) => value === code)?.nativeLabel ?? code;
}

const slice = createSlice({
  name: 'preferences',
  initialState,
  reducers: {
    setTheme: (state, { payload }: PayloadAction<ThemePreference>) => {
      state.theme = payload;
    },
    setLocale: (state, { payload }: PayloadAction<string>) => {
      // Takes any string: 'fr' sets the default 'en' and doesn't keep the locale chosen before.
      state.locale = coerceLocale(payload);
    },
    setCasinoStake: (state, { payload }: PayloadAction<number>) => {
      state.casinoStake = coerceCasinoStake(payload);
    },
    setAppSurface: (state, { payload }: PayloadAction<AppSurface>) => {
      state.appSurface = coerceAppSurface(payload);
    },
    setCategoryOrder: (state, { payload }: PayloadAction<string[]>) => {
      state.categoryOrder = coerceCategoryIdList(payload);
    },
    hideCategory: (state, { payload: id }: PayloadAction<string>) => {
      // The check keeps the list free of duplicates when the same category is hidden again.
      if (!state.hiddenCategories.includes(id)) state.hiddenCategories.push(id);
    },
    /** A category that comes back stands last, where the user sees it arrive. */
    showCategory: (state, { payload: id }: PayloadAction<string>) => {
      state.hiddenCategories = state.hiddenCategories.filter((hidden) => hidden !== id);
      // Taking the id out first avoids a second copy: with ['x', 'y'], showing 'x' gives ['y',
      // 'x']. An id that the order didn't hold is simply added.
      state.categoryOrder = [...state.categoryOrder.filter((ordered) => ordered !== id), id];
    },
    resetCategoryArrangement: (state) => {
      state.categoryOrder = [];
      state.hiddenCategories = [];
    },
  },
});

export const preferencesReducer = slice.reducer;
export const {
  setTheme,
  setLocale,
  setCasinoStake,
  setAppSurface,
  setCategoryOrder,
  hideCategory,
  showCategory,
  resetCategoryArrangement,
} = slice.actions;

/** Storage entry of the app's first versions; it is read, never written. */
const LEGACY_PREFERENCES_KEY = 'velnu:prefs';

/** What an update from such a version finds on the phone. */
export async function readLegacyPreferences(): Promise<Preferences | undefined> {
  // Covers both a storage read that fails and text that isn't JSON; either one counts as having no
  // legacy entry, so the start goes on with defaults.
  try {
    const stored = await persistStorage.getItem(LEGACY_PREFERENCES_KEY);
    // The first versions kept the choices one level down, under `state`.
    return stored ? coercePreferences(readRecord(readRecord(JSON.parse(stored)).state)) : undefined;
  } catch {
    return undefined;
  }
}

/**
 * Builds the result field by field, so stored keys that aren't named here disappear, and a missing
 * field gets its default.
 */
function coercePreferences(stored: Record<string, unknown>): Preferences {
  return {
    theme: coerceTheme(stored.theme),
    locale: coerceLocale(stored.locale),
    casinoStake: coerceCasinoStake(stored.casinoStake),
    appSurface: coerceAppSurface(stored.appSurface),
    categoryOrder: coerceCategoryIdList(stored.categoryOrder),
    hiddenCategories: coerceCategoryIdList(stored.hiddenCategories),
  };
}

/** Runs at every start, whatever version was stored, so a bad value lives until the next start at most. */
export async function migratePreferences(stored: PersistedState): Promise<PersistedState> {
  // The legacy entry counts only while there is no current record, or it would bring old choices
  // back over newer ones. With neither, the result is undefined and redux-persist keeps the
  // initial state.
  if (!stored) return (await readLegacyPreferences()) as PersistedState;
  // `_persist` is redux-persist's own bookkeeping; `coercePreferences` would drop it, so it is
  // carried over by hand.
  return { _persist: stored._persist, ...coercePreferences(readRecord(stored)) } as PersistedState;
}

/**
 * redux-persist saves only the whitelisted fields. The migration is passed directly, without
 * `createMigrate`, which would skip it when the stored version equals this one.
 */
export const PREFERENCES_PERSIST_CONFIG: PersistConfig<Preferences> = {
  key: 'preferences',
  version: 13,
  storage: sharedRecordStorage,
  whitelist: ['theme', 'locale', 'casinoStake', 'appSurface', 'categoryOrder', 'hiddenCategories'],
  migrate: migratePreferences,
  timeout: 0, // the storage has a deadline of its own, which leaves no timer behind
};

/** Build switch of the fantasy face; without the setting it stays closed. */
export const isFantasyMockEnabled = (): boolean => process.env.EXPO_PUBLIC_FANTASY === 'true';

/**
 * Each of these hooks selects one field, so a component renders again only when that field
 * changes.
 */
export const useThemePreference = () => useAppSelector(({ preferences }) => preferences.theme);
export const useLocalePreference = () => useAppSelector(({ preferences }) => preferences.locale);
export const useCasinoStake = () => useAppSelector(({ preferences }) => preferences.casinoStake);
export const useCategoryOrder = () => useAppSelector(({ preferences }) => preferences.categoryOrder);
export const useHiddenCategories = () => useAppSelector(({ preferences }) => preferences.hiddenCategories);

export function useAppSurface(): AppSurface {
  const stored = useAppSelector(({ preferences }) => preferences.appSurface);
  // With the switch off, a stored 'fantasy' is ignored but not erased, and it counts again once
  // the switch is on.
  return isFantasyMockEnabled() ? stored : DEFAULT_APP_SURFACE;
}

export function usePreferencesActions() {
  const dispatch = useAppDispatch();
  // Memoised so that the callbacks stay the same between renders and can stand in dependency
  // lists.
  return useMemo(() => bindActionCreators(slice.actions, dispatch), [dispatch]);
}
