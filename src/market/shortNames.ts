/** Short forms of outcomes' names, for buttons, rows and badges. Nobody may take one side of a market for the other. */
import { differencesOf, valuesIn } from './differences';
import {
  isGenericYesNoLabel,
  isWrittenExactly,
  needsRemark,
  sanitizeOutcomeLabel,
  shortenOutcomeLabel,
  withoutRemarks,
} from './outcomes';
import type { EventTeam } from './types';

export type Pair = readonly [string, string];

const DENIAL = /^(not)\s+(.+)$/i;
/** As Hindi and Gujarati have it. */
const DENIAL_BEHIND = /^(.+)\s+(नहीं|नही|નહીં|નહિ|ના)$/;
const JOINS = 'and|of|the|de|del|della|di|da|do|dos|du|la|le|el|al|bin|van|von|der|den|ten|ter';
/** "Trinidad and Tobago" is a name, "Rain before noon" a phrase. */
export const SMALL_WORD = new RegExp(`(?:^|\\s)(?!(?:${JOINS})\\s)\\p{Ll}`, 'u');
const DENIES_ALL = /^no\s/i;
const IN_WORDS = /^(?:a|an|any)\s/i;
const CODE = /^\p{Lu}{1,6}$/u;
/** What outcomes are called in one word that is no name. */
const COMMON_WORD =
  /^(?:higher|increase|decrease|majority|minority|others|neither|approved|rejected|passed|failed|caught|bowled|stumped|positive|negative)$/i;
const WITHOUT_CASE = /\p{Lo}/u; // Hindi and Gujarati

const staysWhole = (name: string) =>
  isWrittenExactly(name) ||
  [SMALL_WORD, DENIES_ALL, IN_WORDS, CODE, COMMON_WORD, WITHOUT_CASE].some((sign) => sign.test(name));

const wordOf = (name: string) => sanitizeOutcomeLabel(name).toLowerCase();

/** What a line of a button surely holds, of its smallest letters on the narrowest phone. */
const LINE_LETTERS = 14;

/** Initials would be a riddle beside a phrase ("Rate Cut", "No change") and of what shares a word ("BTC Up", "BTC Down"). */
function isClearerWhole(name: string, other: string): boolean {
  if (SMALL_WORD.test(other) || DENIES_ALL.test(other)) return true;
  if (Math.max(name.length, other.length) > LINE_LETTERS || DENIAL.test(other)) return false;
  const words = other.split(' ');
  return name.split(' ').some((word) => words.includes(word));
}

/** Never a word for yes or no: New Orleans isn't "NO". */
export function shortName(name: string, teams: readonly EventTeam[] = [], other = ''): string {
  const short = shorten(name, teams, other);
  return isGenericYesNoLabel(short) ? name : short;
}

function shorten(name: string, teams: readonly EventTeam[], other: string): string {
  const team = teams.find((one) => wordOf(one.name) === wordOf(name));
  if (team) return team.short;
  // "NE" for "Not England" would read as New Zealand.
  const [, not, denied] = DENIAL.exec(name) ?? [];
  if (denied) return `${not} ${shortName(denied, teams)}`;
  const [, deniedBefore, notBehind] = DENIAL_BEHIND.exec(name) ?? [];
  if (deniedBefore) return `${shortName(deniedBefore, teams)} ${notBehind}`;
  if (staysWhole(name) || isClearerWhole(name, other)) return name;
  const bare = withoutRemarks(name);
  return name.startsWith(bare) ? shortenOutcomeLabel(bare) + name.slice(bare.length) : name; // "SS (UBT)"
}

const areAlike = ([one, other]: Pair) => one.toLowerCase() === other.toLowerCase();

/** As much of a name as stands in the two lines of a button. */
function shownPart(name: string): string {
  if (name.length <= LINE_LETTERS) return name;
  const lines = [''];
  for (const word of name.split(' ')) {
    const line = `${lines.at(-1)} ${word}`.trim();
    if (line.length <= LINE_LETTERS) lines.splice(-1, 1, line);
    else lines.push(word);
  }
  return lines.filter(Boolean).slice(0, 2).join(' ');
}

/** Whether buttons show enough to tell the two apart, and no number that is cut. */
function canBeShown(names: Pair): boolean {
  const [one = '', other = ''] = names.map(shownPart);
  const isCut = names.some((name) => /\p{N}/u.test(name.slice(shownPart(name).length)));
  return !isCut && !areAlike([one, other]);
}

/** "higher · 118,250.50": the words in which two long names differ, with the numbers that they share if there is room. */
function differingParts(names: Pair): Pair {
  const [one = '', other = ''] = differencesOf(names);
  const withNumbers = (part: string, name: string) =>
    [part, ...valuesIn(name).filter((value) => !valuesIn(part).includes(value))].join(' · ');
  const full: Pair = [withNumbers(one, names[0]), withNumbers(other, names[1])];
  return canBeShown(full) ? full : [one, other];
}

/** The short forms of the two names of a market, or more of them where the short ones would read the same. */
export function shortNames(names: Pair, teams: readonly EventTeam[] = []): Pair {
  if (names.every(isGenericYesNoLabel)) return names; // most markets, and lists ask for each of them
  const bare = (name: string, beside: string) => (needsRemark(name, beside) ? name : withoutRemarks(name));
  const [one, other] = [bare(names[0], names[1]), bare(names[1], names[0])];
  const shorts: Pair = [shortName(one, teams, other), shortName(other, teams, one)];
  const clear = [shorts, names].find(canBeShown);
  if (clear) return clear;
  const parts = differingParts(names);
  return areAlike(parts) ? names : parts;
}

const SURELY_SHOWN_LETTERS = 8;

/** The whole names, for where a long one is cut at its end; short ones where "Manchester United" would read as City. */
export function namesToCut(names: Pair, teams?: readonly EventTeam[]): Pair {
  const [one, other] = names.map((name) => name.slice(0, SURELY_SHOWN_LETTERS));
  return one !== other && canBeShown(names) ? names : shortNames(names, teams);
}

/** The short forms of two names that stand beside each other, or both in full where these would read the same. */
export const apart = (shorts: Pair, names: Pair): Pair =>
  areAlike(shorts) || shorts.some(isGenericYesNoLabel) ? names : shorts;
