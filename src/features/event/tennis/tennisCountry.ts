/*
 * Turns country codes into a line of names in the user's language. The table decides whether a
 * code is known and supplies the English names; for other languages the phone is asked first,
 * through a namer kept for each language.
 */
import type { TennisPlayer } from '@/features/sports/matches/tennisMatch';

import { COUNTRY_NAMES } from './countryNames';

type Namer = (code: string) => string | undefined;

/** By language; null where the phone knows no names in it. */
const namers = new Map<string, Namer | null>();

function namerFor(language: string): Namer | null {
  const known = namers.get(language);
  // Undefined means not tried yet, null means tried in vain, so a language that fails isn't tried
  // again.
  if (known !== undefined) return known;
  let namer: Namer | null = null;
  try {
    const names = new Intl.DisplayNames([language], { type: 'region' });
    namer = (code) => names.of(code);
  } catch {
    // Most Android phones have no such names.
  }
  namers.set(language, namer);
  return namer;
}

function nameOnPhone(code: string, language: string): string | null {
  try {
    const name = namerFor(language)?.(code);
    // Intl gives back the code itself when it has no name for it.
    return name && name !== code ? name : null;
  } catch {
    return null; // a code that only sports know
  }
}

export function tennisCountryName(countryCode: string | null | undefined, language: string): string | null {
  const code = countryCode?.trim().toLowerCase();
  if (!code) return null;
  const name = COUNTRY_NAMES.get(code);
  if (name === undefined) return code.toUpperCase();
  const isEnglish = /^en(-|$)/i.test(language);
  return isEnglish || code.includes('-') ? name : (nameOnPhone(code.toUpperCase(), language) ?? name);
}

/** "India", or "India / France" for a pair. */
export function tennisCountryLine(
  { countryCode, partners }: Pick<TennisPlayer, 'countryCode' | 'partners'>,
  language: string,
): string | null {
  const codes = partners ? partners.map((partner) => partner.countryCode) : [countryCode];
  const names = codes.map((code) => tennisCountryName(code, language)).filter((name) => name !== null);
  // An empty list joins to "", which becomes null.
  return [...new Set(names)].join(' / ') || null;
}
