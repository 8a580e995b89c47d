/*
 * Reads a build's name, logos and colours from the embedded Expo configuration and checks each
 * value on its own. The configuration may be an object or JSON text; what doesn't pass becomes
 * null or is left out, so a mistake in it doesn't stop the app from starting.
 */
import Constants from 'expo-constants';

import { isRecord, readRecord } from '@/core/read';

import type { PaletteToken } from './palette';

/** The palette colours that a build may replace. */
export const BRANDING_COLOR_KEYS = [
  'brand50',
  'brand100',
  'brand200',
  'brand500',
  'brand600',
  'brand700',
  'brand900',
  'secondary50',
  'secondary100',
  'secondary200',
  'secondary500',
  'secondary600',
  'secondary700',
  'secondary900',
  'neutral0',
  'neutral50',
  'neutral100',
  'neutral200',
  'neutral500',
  'neutral700',
  'neutral900',
  'yes50',
  'yes100',
  'yes500',
  'yes700',
  'no50',
  'no100',
  'no500',
  'no700',
  'actionYes25',
  'actionYes50',
  'actionYes100',
  'actionYes500',
  'actionYes600',
  'actionYes700',
  'actionNo25',
  'actionNo50',
  'actionNo100',
  'actionNo500',
  'actionNo600',
  'actionNo700',
] as const satisfies PaletteToken[];

/**
 * A missing key means that the build doesn't replace that colour.
 */
export type BrandingColors = Partial<Record<(typeof BRANDING_COLOR_KEYS)[number], string>>;

export interface BrandingConfig {
  /** null means the built-in name. */
  appName: string | null;
  logoLightUrl: string | null;
  logoDarkUrl: string | null;
  colors: { light: BrandingColors; dark: BrandingColors };
}

export const DEFAULT_BRANDING: BrandingConfig = {
  appName: null,
  logoLightUrl: null,
  logoDarkUrl: null,
  colors: { light: {}, dark: {} },
};

/**
 * Both limits are inclusive: 24 characters still pass, 25 don't.
 */
const NAME_LIMIT = 24;
const URL_LIMIT = 500;

/**
 * Trimmed before it is measured, so blanks around a name don't count, and a name of blanks becomes
 * null.
 */
function coerceName(value: unknown) {
  const name = typeof value === 'string' ? value.trim() : '';
  return name && name.length <= NAME_LIMIT ? name : null;
}

/**
 * Not trimmed: a blank anywhere refuses the address, as does any scheme but http or https in small
 * letters.
 */
const coerceUrl = (value: unknown) =>
  typeof value === 'string' && value.length <= URL_LIMIT && /^https?:\/\/\S+$/.test(value) ? value : null;

/**
 * Goes through the permitted keys, not the given ones, so unknown names are dropped. Six digits
 * are required: "#ff00aa" becomes "#FF00AA", "#f0a" is left out.
 */
function coerceColors(value: unknown) {
  const given = readRecord(value);
  const colors: BrandingColors = {};
  for (const key of BRANDING_COLOR_KEYS) {
    const color = given[key];
    if (typeof color === 'string' && /^#[0-9A-Fa-f]{6}$/.test(color)) colors[key] = color.toUpperCase();
  }
  return colors;
}

/** A build's branding from whatever its configuration holds; each bad piece falls back alone. */
export function coerceAppBranding(value: unknown): BrandingConfig {
  // This is the shared default object, not a copy; callers must not change it.
  if (!isRecord(value)) return DEFAULT_BRANDING;
  const logo = readRecord(value.logo);
  const colors = readRecord(value.colors);
  return {
    appName: coerceName(value.appName),
    logoLightUrl: coerceUrl(logo.lightUrl),
    logoDarkUrl: coerceUrl(logo.darkUrl),
    colors: { light: coerceColors(colors.light), dark: coerceColors(colors.dark) },
  };
}

function parseConfig(text: string): unknown {
  try {
    return JSON.parse(text);
  } catch {
    return null;
  }
}

export function brandingFromEmbeddedConfig(config: unknown) {
  const { extra } = readRecord(typeof config === 'string' ? parseConfig(config) : config);
  return coerceAppBranding(readRecord(extra).branding);
}

/**
 * Computed once, when the module loads, and fixed while the app runs.
 */
export const BUILD_BRANDING = brandingFromEmbeddedConfig(Constants?.expoConfig);
