import { YES_NO } from '@/i18n/yesNo';
import { tradeSideDefaultColors } from '@/theme/palette';

import type { EventTeam, MarketTeam, OutcomeRow, ServerAmount } from './types';

const BRACKETED = /[([{][^)\]}]*[)\]}]?/g;
// Marks stay: the vowel signs of Hindi and Gujarati are marks.
const SYMBOLS = /[^\p{L}\p{N}\p{M} ]+/gu;
const LETTER = /\p{L}/gu;
const INITIAL_AND_SURNAME = /^\p{L}\.\s+[\p{L}\p{M}'’ -]+$/u;
const DENIAL = /^not\s+(.+)$/i;
const DENIAL_BEHIND = /^(.+)\s+(नहीं|नही|નહીં|નહિ)$/; // as Hindi and Gujarati have it
const IN_WORDS = /^(?:a|an|any)\s/i;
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

/** Between blanks, so that whole words can be looked for. */
export const inWords = (text: string) =>
  ` ${text
    .toLowerCase()
    .replace(/[^\p{L}\p{N}\p{M}]+/gu, ' ')
    .trim()} `;

/** A label without brackets and symbols; one that is all in brackets keeps its words. */
export function sanitizeOutcomeLabel(label: string | null | undefined): string {
  if (!label) return '';
  return withoutSymbols(label.replace(BRACKETED, ' ')) || withoutSymbols(label);
}

export function isGenericYesNoLabel(label: string | null | undefined): boolean {
  return YES_NO_WORDS.has(sanitizeOutcomeLabel(label).toLowerCase());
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

export function labelsToTeams(
  yesName: string,
  noName: string,
  yesImageUrl: string | null,
  noImageUrl: string | null,
): PartyTeams {
  const { yes, no } = tradeSideDefaultColors;
  return {
    teamA: { name: yesName, short: labelToShort(yesName), imageUrl: yesImageUrl, color: yes },
    teamB: { name: noName, short: labelToShort(noName), imageUrl: noImageUrl, color: no },
  };
}

export function binarySidesToTeams({ yes, no }: YesNoOutcomes): PartyTeams {
  return labelsToTeams(
    sanitizeOutcomeLabel(yes.outcomeLabel),
    sanitizeOutcomeLabel(no.outcomeLabel),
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

/**
 * An outcome's name for a chip: a team by the short name that its event gives, short names whole, long ones as initials
 * or their first three letters.
 */
export function shortenOutcomeLabel(label: string, teams: readonly EventTeam[] = []): string {
  const text = label.trim();
  const word = sanitizeOutcomeLabel(text).toLowerCase();
  const team = teams.find(({ name }) => sanitizeOutcomeLabel(name).toLowerCase() === word);
  if (team) return team.short;
  // "NE" for "Not England" would read as New Zealand.
  const denied = DENIAL.exec(text)?.[1];
  if (denied) return `Not ${shortenOutcomeLabel(denied, teams)}`;
  const [, deniedBefore, not] = DENIAL_BEHIND.exec(text) ?? [];
  if (deniedBefore) return `${shortenOutcomeLabel(deniedBefore, teams)} ${not}`;
  if (IN_WORDS.test(text)) return sanitizeOutcomeLabel(text);
  if (INITIAL_AND_SURNAME.test(text)) return text.replace(/\s+/g, ' ');
  if (TWO_CODES.test(text)) return text;
  const clean = sanitizeOutcomeLabel(text);
  if ((clean.match(LETTER)?.length ?? 0) <= SHORT_ENOUGH_LETTERS) return clean;
  const words = clean.split(' ');
  const short = words.length > 1 ? words.map((word) => word.charAt(0)).join('') : clean.slice(0, 3);
  return short.toUpperCase();
}

type Pair = readonly [string, string];

/** The short forms of two names that stand beside each other, or both in full where these would read the same. */
export const apart = (shorts: Pair, names: Pair): Pair =>
  shorts[0].toLowerCase() === shorts[1].toLowerCase() ? names : shorts;

/** An outcome's short name, or its whole one where the other side of the market would read the same. */
export const shortenBeside = (label: string, other: string, teams?: readonly EventTeam[]): string =>
  apart([shortenOutcomeLabel(label, teams), shortenOutcomeLabel(other, teams)], [label, other])[0];
