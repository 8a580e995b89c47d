import { YES_NO } from '@/i18n/yesNo';
import { tradeSideDefaultColors } from '@/theme/palette';

import type { MarketTeam, OutcomeRow, ServerAmount } from './types';

const BRACKETED = /[([{][^)\]}]*[)\]}]?/g;
// Marks stay: the vowel signs of Hindi and Gujarati are marks.
const SYMBOLS = /[^\p{L}\p{N}\p{M} ]+/gu;
const LETTER = /\p{L}/gu;
const INITIAL_AND_SURNAME = /^\p{L}\.\s+[\p{L}\p{M}'’ -]+$/u;
const TWO_CODES = /^\p{L}{2,4} \/ \p{L}{2,4}$/u;
const WHO_WILL_WIN = /^who will win\s+(.+?)\s+vs\.?\s+(.+)$/i;
const VERSUS = /^(.+?)\s+vs\.?\s+(.+)$/i;
const MAX_PARTY_LENGTH = 80;
const SHORT_ENOUGH_LETTERS = 5;

const YES_KEYS = ['yes', 'y'];
const NO_KEYS = ['no', 'n'];

/** In every language whichever is shown, for people write labels in all of them; two Hindi words have a second spelling. */
const YES_NO_WORDS = new Set([
  ...Object.values(YES_NO).flatMap(({ yes, no }) => [yes.toLowerCase(), no.toLowerCase()]),
  'हां',
  'नही',
]);

export interface YesNoOutcomes<Row extends OutcomeRow = OutcomeRow> {
  yes: Row;
  no: Row;
}

export interface PartyTeams {
  /** The YES side. */
  teamA: MarketTeam;
  teamB: MarketTeam;
}

const withoutSymbols = (text: string) => text.replace(SYMBOLS, ' ').replace(/ +/g, ' ').trim();

/** Of Latin letters alone: the vowel signs of Hindi and Gujarati are marks, too. */
const ACCENTS = /[\u0300-\u036f]/g;

/** Between blanks, so that whole words can be looked for; "Świątek" is found as "Swiatek". */
export const inWords = (text: string) =>
  ` ${text
    .toLowerCase()
    .normalize('NFD')
    .replace(ACCENTS, '')
    .replace(/[^\p{L}\p{N}\p{M}]+/gu, ' ')
    .trim()} `;

const NOTHING_TO_CLEAN = /^\p{L}[\p{L}\p{M}]*(?: [\p{L}\p{M}]+)*$/u;

/** A label without brackets and symbols; one that is all in brackets keeps its words. */
export function sanitizeOutcomeLabel(label: string | null | undefined): string {
  if (!label) return '';
  if (NOTHING_TO_CLEAN.test(label)) return label; // most of them, and long lists ask for each several times
  return withoutSymbols(label.replace(BRACKETED, ' ')) || withoutSymbols(label);
}

const HAS_NUMBER = /\p{N}/u;
const APOSTROPHE = /\p{L}['’]\p{L}/u;
/**
 * A number, an initial ("J. Sinner"), a slash ("Rao / Das"), a faction ("Shiv Sena - UBT") or a no that isn't all ("No,
 * later"): without its signs such a label says something else.
 */
const NEEDS_ITS_SIGNS = /\p{N}|\/|\s[-–—]\s|(?:^|\s)\p{L}\p{M}*\.|^(?:no|नहीं|ના),/iu;

export const isWrittenExactly = (label: string): boolean => NEEDS_ITS_SIGNS.test(label);

const PARTY = /\p{Lu}\(\p{Lu}/u; // "CPI(M)"
const HAS_REMARK = /[^\s([{]\s*[([{]/;
const ALL_OTHERS = /^(?:(?:others?|any|anyone|none|अन्य|અન્ય)(?:\s|$)|$)/i;

/** Whether a label's brackets tell something: Shiv Sena (UBT) from (Shinde), also where each of them stands against "Others". */
export function needsRemark(label: string, other: string): boolean {
  const clean = sanitizeOutcomeLabel(label).toLowerCase();
  const isAlike = clean !== '' && clean === sanitizeOutcomeLabel(other).toLowerCase();
  const isAlone = ALL_OTHERS.test(other) || isGenericYesNoLabel(other);
  return isAlike || PARTY.test(label) || (isAlone && HAS_REMARK.test(label));
}

/** A label as people should read it: cleaned, unless that takes away what it means or what tells it from the `other` side's. */
export function cleanOutcomeLabel(label: string | null | undefined, other?: string | null): string {
  const text = label?.trim().replace(/\s+/g, ' ') ?? '';
  const clean = sanitizeOutcomeLabel(text);
  if (clean === text || isWrittenExactly(text) || APOSTROPHE.test(text)) return text;
  const isNeeded = typeof other === 'string' && needsRemark(text, other.trim());
  return isNeeded && !isGenericYesNoLabel(clean) ? text : clean;
}

const REMARK = /\s*[([{][^)\]}\p{N}]*[)\]}]/gu;

/** "India (W)" is India; a number in brackets stays. */
export const withoutRemarks = (label: string): string => label.replace(REMARK, '').trim() || label;

const WORDS_AND_SIGNED_NUMBERS = /[<>≤≥+−-]?\s*\p{N}[\p{N}.,]*|[\p{L}\p{M}]+/gu;
const essenceOf = (label: string) =>
  (label.toLowerCase().match(WORDS_AND_SIGNED_NUMBERS) ?? []).join('').replace(/[\s,]/g, '');

/** The same name in another writing: "MUMBAI INDIANS (W)" is Mumbai Indians, but "+1.5%" isn't "-1.5%". */
export function isSameName(label: string, other: string): boolean {
  const [one, two] = [essenceOf(label), essenceOf(other)];
  return one === two || one === essenceOf(withoutRemarks(other)) || essenceOf(withoutRemarks(label)) === two;
}

/** Two outcomes of one label, such as "SA" for South Africa and for Saudi Arabia, have no names. */
export function isOneLabel(yes: string | null | undefined, no: string | null | undefined): boolean {
  const label = yes?.trim().toLowerCase();
  return Boolean(label) && label === no?.trim().toLowerCase();
}

/** "(Yes)", but not "Yes (above 50)". */
export function isGenericYesNoLabel(label: string | null | undefined): boolean {
  return YES_NO_WORDS.has(sanitizeOutcomeLabel(label).toLowerCase()) && !HAS_NUMBER.test(label ?? '');
}

/** The label, unless it only says yes or no; then the caller's own word for the side. */
export function outcomeLabelOrGeneric(label: string | null | undefined, fallback: string): string {
  const text = label?.trim();
  return text && !isGenericYesNoLabel(text) ? text : fallback;
}

export function isBinaryMarketType(marketType: string | null | undefined): boolean {
  return ['binary', 'match_winner'].includes((marketType ?? '').toLowerCase().replaceAll('-', '_'));
}

/** The side that an outcome's own key names; null for a draw, a team or no key. */
export function outcomeKeySide(row: OutcomeRow): 'yes' | 'no' | null {
  const key = (row.outcomeKey ?? row.outcome_key ?? '').toString().toLowerCase();
  if (YES_KEYS.includes(key)) return 'yes';
  return NO_KEYS.includes(key) ? 'no' : null;
}

export function findYesNoOutcomes<Row extends OutcomeRow>(
  rows: readonly Row[] | null | undefined,
): YesNoOutcomes<Row> | null {
  const yes = rows?.find((row) => outcomeKeySide(row) === 'yes');
  const no = rows?.find((row) => outcomeKeySide(row) === 'no');
  return yes && no ? { yes, no } : null;
}

const clampToOne = (value: number) => Math.min(1, Math.max(0, value));

/** The chance, 0 to 1, that a share price in rupees stands for; a price of 0 is a chance of 0, not a missing price. */
export function parseSharePriceOrProb(price: ServerAmount | null | undefined): number | null {
  const rupees = Number.parseFloat(String(price ?? ''));
  return Number.isFinite(rupees) ? clampToOne(rupees / 10) : null;
}

export function formatOutcomePrice(price: ServerAmount | null | undefined): string {
  const chance = parseSharePriceOrProb(price);
  return chance === null ? '—' : `${Math.round(chance * 100)}%`;
}

function pairProbability(pair: YesNoOutcomes | null | undefined): number | null {
  const yes = parseSharePriceOrProb(pair?.yes.realtimePrice);
  const no = parseSharePriceOrProb(pair?.no.realtimePrice);
  if (yes !== null && no !== null) return yes + no > 0 ? yes / (yes + no) : yes;
  if (yes !== null) return yes;
  return no === null ? null : 1 - no;
}

/** The YES chance, 0 to 1, by the best price there is; a market without any price counts as even. */
export function resolveYesProbability(
  yesPrice: ServerAmount | null | undefined,
  noPrice: ServerAmount | null | undefined,
  pair?: YesNoOutcomes | null,
): number {
  const known = parseSharePriceOrProb(yesPrice) ?? pairProbability(pair);
  if (known !== null) return known;
  const no = parseSharePriceOrProb(noPrice);
  return no === null ? 0.5 : 1 - no;
}

export function labelToShort(label: string | null | undefined): string {
  return sanitizeOutcomeLabel(label).toUpperCase().slice(0, 3);
}

/** The three letters of a round badge; null where they would not say which side of the market is meant. */
export function badgeLetters(name: string, other: string): string | null {
  const letters = labelToShort(name).trim();
  const says =
    letters !== labelToShort(other).trim() && !/\p{N}/u.test(letters) && !isGenericYesNoLabel(letters);
  return says ? letters : null;
}

export function labelsToTeams(
  yesName: string,
  noName: string,
  yesImageUrl: string | null,
  noImageUrl: string | null,
): PartyTeams {
  const { yes, no } = tradeSideDefaultColors;
  const letters = yesName || noName ? badgeLetters : labelToShort;
  return {
    teamA: { name: yesName, short: letters(yesName, noName) ?? 'YES', imageUrl: yesImageUrl, color: yes },
    teamB: { name: noName, short: letters(noName, yesName) ?? 'NO', imageUrl: noImageUrl, color: no },
  };
}

export function binarySidesToTeams({ yes, no }: YesNoOutcomes): PartyTeams {
  return labelsToTeams(
    cleanOutcomeLabel(yes.outcomeLabel, no.outcomeLabel),
    cleanOutcomeLabel(no.outcomeLabel, yes.outcomeLabel),
    yes.imageUrl ?? null,
    no.imageUrl ?? null,
  );
}

/** The two parties of a title like "India vs Australia" or "Who will win India vs Australia?". */
export function parseVersusTitle(title: string): { partyA: string; partyB: string } | null {
  const text = title.trim();
  const question = WHO_WILL_WIN.exec(text);
  const [, first = '', second = ''] = question ?? VERSUS.exec(text) ?? [];
  const partyA = first.trim();
  const partyB = second.replace(/[?\s]+$/, '').trim();
  if (!partyA || !partyB) return null;
  // A long first half is a sentence that happens to hold "vs", not a party.
  return question || partyA.length <= MAX_PARTY_LENGTH ? { partyA, partyB } : null;
}

/** The teams that a market is about, by its outcome labels, else by its title. */
export function resolvePartyTeams(market: {
  title: string;
  yesLabel?: string | null;
  noLabel?: string | null;
  yesImageUrl?: string | null;
  noImageUrl?: string | null;
}): PartyTeams | null {
  const { yesImageUrl = null, noImageUrl = null } = market;
  let yes = market.yesLabel?.trim() ?? '';
  let no = market.noLabel?.trim() ?? '';
  if (!yes || !no) {
    const parties = parseVersusTitle(market.title);
    yes ||= parties?.partyA ?? '';
    no ||= parties?.partyB ?? '';
  }
  const pictured = Boolean(yesImageUrl?.trim() && noImageUrl?.trim());
  if (!pictured && !(yes && no)) return null;
  return labelsToTeams(yes || 'Yes', no || 'No', yesImageUrl, noImageUrl);
}

/** A label for a chip: short ones whole, long ones as initials or their first three letters. `shortNames` knows when it may be used. */
export function shortenOutcomeLabel(label: string): string {
  const text = label.trim();
  if (INITIAL_AND_SURNAME.test(text)) return text.replace(/\s+/g, ' ');
  if (TWO_CODES.test(text)) return text;
  const clean = sanitizeOutcomeLabel(text);
  if ((clean.match(LETTER)?.length ?? 0) <= SHORT_ENOUGH_LETTERS) return clean;
  const words = clean.split(' ');
  const short = words.length > 1 ? words.map((word) => word.charAt(0)).join('') : clean.slice(0, 3);
  return short.toUpperCase();
}
