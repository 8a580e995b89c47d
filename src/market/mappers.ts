/*
 * Turns the forms in which the server sends a market (list row, detail, summary within an event)
 * into the one DisplayMarket that screens read. Each form has a mapper that settles what differs,
 * such as chance, kind, teams, labels and picture, and hands it to toDisplayMarket, which derives
 * the rest. mapActiveMarketRowToEventSummary goes from a row to a summary, which
 * mapEventMarketSummary can then map together with its event. Status and countdown are worked out
 * against the clock at the moment of mapping, so a market that is kept has to be mapped again for
 * them to move on. Nothing is stored between calls.
 */
import { formatShortTime } from '@/core/localTime';
import { readAmount, readText, readTimeMs } from '@/core/read';

import { casinoGameForMetadata, inferCryptoAsset, teamFillHex } from './identity';
import { formatInrVolume, parseAmount } from './money';
import {
  binarySidesToTeams,
  cleanOutcomeLabel,
  findYesNoOutcomes,
  isBinaryMarketType,
  parseSharePriceOrProb,
  type PartyTeams,
  resolvePartyTeams,
  resolveYesProbability,
} from './outcomes';
import { apart, shortName } from './shortNames';
import { sideNames } from './sides';
import { marksForChance, sharePriceFromApi } from './sharePrices';
import type {
  ActiveMarketRow,
  DisplayMarket,
  EventMarketSummary,
  EventMetadata,
  EventRow,
  MarketDetailPayload,
  MarketKind,
  MarketStatusKind,
  MatchupCrests,
  OutcomeRow,
  ServerAmount,
} from './types';

const MINUTE_MS = 60_000;
const HOUR_MS = 60 * MINUTE_MS;
/**
 * Shared by closingSoonFrom and mapApiStatus, so the moment announced and the moment the mark
 * changes stay the same.
 */
const CLOSING_MS = 5 * MINUTE_MS;

type Time = string | null | undefined;

/**
 * The label is a key such as "common.open", a plain word such as "Voided", or the server's own
 * text, so whoever shows it must handle all of these.
 */
interface StatusMark {
  kind: MarketStatusKind;
  label: string;
}

/**
 * Matches inside longer texts such as "settled_final", but only in lower case, so callers lower
 * the text first. Without a g flag, test() keeps no position between calls.
 */
const SETTLED = /settled|resolved/;

/** Milliseconds until a time; NaN when it isn't one, which fails every comparison. */
const msUntil = (time: Time) => Date.parse(time ?? '') - Date.now();

/** When a market begins to be one that closes soon. */
export function closingSoonFrom(closesAt: Time): string | null {
  // A market closing at 12:00:00Z gives 11:55:00.000Z. Null is sorted out first, since in the
  // subtraction it would count as 0 and give a time in 1969.
  const closesAtMs = readTimeMs(closesAt);
  return closesAtMs === null ? null : new Date(closesAtMs - CLOSING_MS).toISOString();
}

/**
 * The first match wins, so the order is the rule: final and halted states, then the clock, then
 * the remaining words. With the clock first, a suspended market with 2 minutes left would be shown
 * as closing.
 */
function mapApiStatus(apiStatus: string, closesAt: Time): StatusMark {
  const status = apiStatus.toLowerCase();
  if (SETTLED.test(status)) return { kind: 'settled', label: 'common.settled' };
  // Only the whole word counts. "closed_early" runs on and ends as new unless its closing time is
  // near; isMarketClosed still finds the word in apiStatus.
  if (status === 'closed') return { kind: 'closed', label: 'common.closed' };
  if (status === 'suspended') return { kind: 'suspended', label: 'common.suspended' };
  // The number 4 must be the whole text, or any status with that digit in it would count. It holds
  // no "void", so its label is "Canceled".
  if (/voided|cancell?ed/.test(status) || status === '4') {
    return { kind: 'voided', label: status.includes('void') ? 'Voided' : 'Canceled' };
  }
  const leftMs = msUntil(closesAt);
  // Above 0 and up to exactly 300,000 ms. Without a readable time the value is NaN, both
  // comparisons fail, and the words below decide.
  if (leftMs > 0 && leftMs <= CLOSING_MS) return { kind: 'closing', label: 'common.closingSoon' };
  // For markets the clock decides about closing: a text such as "closing_soon" with 6 minutes left
  // is still open.
  if (status.includes('closing')) return { kind: 'open', label: 'common.open' };
  if (status.includes('live')) return { kind: 'live', label: 'common.live' };
  if (status === 'open') return { kind: 'open', label: 'common.open' };
  if (status.includes('hot')) return { kind: 'hot', label: 'common.hot' };
  // Keeps the original letters, not the lowered ones, because this text is the label.
  return { kind: 'new', label: apiStatus };
}

/**
 * Unlike a market, an event is judged by its text alone, so "closing" is taken at its word here.
 * Texts without a rule, "voided" among them, become new.
 */
export function mapEventStatus(eventStatus: string | null | undefined): MarketStatusKind {
  const status = String(eventStatus ?? '').toLowerCase();
  if (SETTLED.test(status)) return 'settled';
  if (status === 'closed' || status === 'suspended') return status;
  if (status.includes('upcoming') || status === 'draft' || status === 'scheduled') return 'new';
  if (status === 'open') return 'open';
  // The list is in order of precedence: a text with both "live" and "closing" is live.
  return (['live', 'hot', 'closing'] as const).find((kind) => status.includes(kind)) ?? 'new';
}

const twoDigits = (value: number) => String(value).padStart(2, '0');

/**
 * The result is a fixed text for the moment of mapping and doesn't tick; its seconds are always
 * 00.
 */
function formatClosesIn(closesAt: Time): string | undefined {
  const leftMs = msUntil(closesAt);
  // Written as a negation so that NaN ends here too; leftMs <= 0 would let it through and print
  // NaN.
  if (!(leftMs > 0)) return undefined;
  const hours = Math.floor(leftMs / HOUR_MS);
  const minutes = Math.floor((leftMs % HOUR_MS) / MINUTE_MS);
  // 49 hours give 49 / 24 = 2 days and a rest of 1, so "2d 1h"; minutes are dropped from a day on.
  if (hours >= 24) return `${Math.floor(hours / 24)}d ${hours % 24}h`;
  return `${twoDigits(hours)}:${twoDigits(minutes)}:00`;
}

/** A time as a screen says it; a text that is no time stays as it is. */
export function formatStartsAt(time: Time): string | undefined {
  // Also keeps null away from new Date, which would read it as the start of 1970.
  if (!time) return undefined;
  const at = new Date(time);
  return Number.isNaN(at.getTime()) ? time : formatShortTime(at);
}

export function formatEventWhen(time: Time): string {
  return formatStartsAt(time) ?? 'Date TBA';
}

/** "ipl_2025" reads "Ipl 2025". */
export function formatEventType(slug: string): string {
  // Underscores go first because they count as word characters: in "NBA_finals" no word begins at
  // the "f". Other letters stay as they are, which keeps "NBA" in capitals.
  return slug.replaceAll('_', ' ').replace(/\b\w/g, (first) => first.toUpperCase());
}

/** Teams without pictures give way to those of the event, when both of these have one. */
function withEventTeams(
  guess: PartyTeams | null,
  event: EventMetadata | null | undefined,
): PartyTeams | null {
  // One picture is enough to keep the guess, since swapping then would lose it.
  if (guess?.teamA.imageUrl || guess?.teamB.imageUrl) return guess;
  // Both pictures are required, so a pair never shows a picture on one side only through the
  // event. Names may still be missing and then become empty texts.
  if (!event?.homeTeamImageUrl || !event.awayTeamImageUrl) return guess;
  const team = (name: string, short: string, imageUrl: string) => ({
    name,
    short,
    imageUrl,
    color: teamFillHex(name, short),
  });
  return {
    teamA: team(event.homeTeamName ?? '', event.homeTeamShortName ?? '', event.homeTeamImageUrl),
    teamB: team(event.awayTeamName ?? '', event.awayTeamShortName ?? '', event.awayTeamImageUrl),
  };
}

/**
 * Both patterns match anywhere in a lowered text, also inside words: "together" contains "eth".
 */
const SPORTS = /cricket|football|match|sports|ipl|vs/;
const CRYPTO = /crypto|btc|eth|bitcoin|ethereum/;

/**
 * Sports are tried first, so "BTC vs ETH" is sports because of its "vs". Missing texts are
 * harmless, as join writes null and undefined as nothing.
 */
function kindByWords(...texts: (string | null | undefined)[]): MarketKind {
  const words = texts.join(' ').toLowerCase();
  if (SPORTS.test(words)) return 'sports';
  return CRYPTO.test(words) ? 'crypto' : 'event';
}

/** None unless the event names both; two that share a short name go by their names. */
export function eventTeamsOf(event: EventMetadata | null | undefined): DisplayMarket['eventTeams'] {
  const [home, away] = [readText(event?.homeTeamName), readText(event?.awayTeamName)];
  if (!home || !away) return undefined;
  // An empty short name counts as missing, hence || and not ??.
  const shorts = [
    readText(event?.homeTeamShortName) || shortName(home),
    readText(event?.awayTeamShortName) || shortName(away),
  ] as const;
  const [ofHome, ofAway] = apart(shorts, [home, away]);
  return [
    { name: home, short: ofHome },
    { name: away, short: ofAway },
  ];
}

/**
 * Anything but a string is dropped, so a number or object in the metadata can't end up where a
 * text is shown.
 */
const textOnly = (value: unknown) => (typeof value === 'string' ? value : undefined);
/**
 * Each label is cleaned with the other at hand. One with nothing left, such as "★", becomes
 * undefined, so that readers fall back on their own word for the side.
 */
const cleanLabels = (yes: string | null | undefined, no: string | null | undefined) => ({
  yesOutcomeLabel: cleanOutcomeLabel(yes, no ?? '') || undefined,
  noOutcomeLabel: cleanOutcomeLabel(no, yes ?? '') || undefined,
});

/**
 * A row and a detail build this from their own fields, while a summary passes the event it belongs
 * to.
 */
interface MarketEvent {
  eventNo?: string;
  eventType?: string;
  metadata?: EventMetadata | null;
}

/** What each form of a market has a rule of its own for. */
interface OwnFields extends Pick<
  DisplayMarket,
  | 'kind'
  | 'imageUrl'
  | 'yesOutcomeLabel'
  | 'noOutcomeLabel'
  | 'apiStatus'
  | 'voidReason'
  | 'opensAtIso'
  | 'updatedAtIso'
  | 'tradeAmount'
  | 'description'
  | 'source'
  | 'tagSlugs'
  | 'pinPriority'
> {
  /** YES chance, 0 to 1. */
  chance: number;
  /**
   * With null, both teamA and teamB of the market stay undefined.
   */
  teams: PartyTeams | null;
  /**
   * The amount as the server sent it, for the short volume text; tradeAmount is the parsed number
   * and is left out by the detail.
   */
  traded: ServerAmount | null | undefined;
}

/** One literal with every field: an object of this size that is put together from two takes five times as long. */
function toDisplayMarket(
  row: ActiveMarketRow | MarketDetailPayload | EventMarketSummary,
  event: MarketEvent,
  own: OwnFields,
): DisplayMarket {
  const title = row.title ?? '';
  // String() turns a numeric status into text, so that 4 is recognised as "4" and toLowerCase has
  // a string to work on.
  const status = mapApiStatus(String(row.status ?? ''), row.closesAt);
  const category = formatEventType(event.eventType ?? '');
  // All three marks come from one chance, which keeps them in step: 0.65 gives 65, 6.5 and 3.5.
  // Two separately read prices need not add up to 10.
  const { yes, yesPrice, noPrice } = marksForChance(own.chance);
  return {
    id: row.marketNo ?? '',
    eventNo: event.eventNo,
    imageUrl: own.imageUrl,
    kind: own.kind,
    category,
    tag: category,
    title,
    tagSlugs: own.tagSlugs,
    casinoGame: casinoGameForMetadata(event.metadata)?.slug,
    status: status.kind,
    statusLabel: status.label,
    apiStatus: own.apiStatus,
    voidReason: own.voidReason,
    closesAtIso: row.closesAt ?? null,
    opensAtIso: own.opensAtIso,
    updatedAtIso: own.updatedAtIso,
    closesIn: formatClosesIn(row.closesAt),
    yes,
    yesPrice,
    noPrice,
    buyYesPrice: sharePriceFromApi(row.buyYesPrice ?? row.buy_yes_price),
    buyNoPrice: sharePriceFromApi(row.buyNoPrice ?? row.buy_no_price),
    tradeAmount: own.tradeAmount,
    volume: formatInrVolume(own.traded),
    trades: readAmount(row.tradeCount),
    teamA: own.teams?.teamA,
    teamB: own.teams?.teamB,
    asset: own.kind === 'crypto' ? inferCryptoAsset(title) : undefined,
    yesOutcomeLabel: own.yesOutcomeLabel,
    noOutcomeLabel: own.noOutcomeLabel,
    description: own.description,
    source: own.source,
    categorySlug: row.categorySlug ?? null,
    groupKey: row.groupKey ?? null,
    groupTitle: row.groupTitle ?? null,
    formatString: textOnly(event.metadata?.formatString),
    eventShortName: textOnly(event.metadata?.eventShortName),
    eventTeams: eventTeamsOf(event.metadata),
    pinPriority: own.pinPriority,
  };
}

/**
 * Takes the row and nothing else, so it can be passed to Array.map as it is.
 */
export function mapActiveMarketRow(row: ActiveMarketRow): DisplayMarket {
  const title = row.title ?? '';
  const labels = cleanLabels(row.yesOutcomeLabel, row.noOutcomeLabel);
  const { eventNo, eventType, eventMetadata: metadata, yesImageUrl, noImageUrl } = row;
  const { yesOutcomeLabel: yesLabel, noOutcomeLabel: noLabel } = labels;
  // The guess works on the cleaned labels, so marks such as "(W)" don't get into team names.
  const guess = resolvePartyTeams({ title, yesLabel, noLabel, yesImageUrl, noImageUrl });
  const teams = withEventTeams(guess, metadata);
  // One choice for both the volume text and the parsed amount, so the two can't disagree.
  const traded = row.tradeVolume ?? row.tradeAmount;
  // The chance uses ?? so that a price of 0 stays 0 and only an unreadable one becomes 0.5. The
  // picture uses || after trim, so a blank address falls through to the banner and then to null.
  // Known teams make the market sports whatever its words say.
  return toDisplayMarket(
    row,
    { eventNo, eventType, metadata },
    {
      chance: parseSharePriceOrProb(row.yesRealtimePrice) ?? 0.5,
      kind: teams ? 'sports' : kindByWords(eventType, row.marketType, title),
      teams,
      ...labels,
      imageUrl: row.imageUrl?.trim() || row.eventBannerUrl?.trim() || null,
      apiStatus: row.status ?? '',
      voidReason: row.voidReason ?? null,
      opensAtIso: row.opensAt ?? null,
      traded,
      tradeAmount: parseAmount(traded),
      tagSlugs: row.tagSlugs,
      pinPriority: row.pinPriority ?? null,
    },
  );
}

function describeOutcomes(
  outcomes: readonly OutcomeRow[] | undefined,
  market: Parameters<typeof sideNames>[0],
): string | undefined {
  // A pair reads "Yes: India · No: Australia", with plain Yes and No for sides that have no name.
  // Other outcomes are listed in their order, and a missing list gives undefined.
  const pair = findYesNoOutcomes(outcomes);
  if (pair) {
    const { yes, no } = sideNames(market);
    return `Yes: ${yes ?? 'Yes'} · No: ${no ?? 'No'}`;
  }
  return outcomes?.map(({ outcomeLabel }) => cleanOutcomeLabel(outcomeLabel)).join(' · ');
}

/**
 * Here labels, teams and chance come from the YES and NO outcomes. Without such a pair the labels
 * stay undefined, and only the event can supply teams.
 */
export function mapMarketDetailPayload(detail: MarketDetailPayload): DisplayMarket {
  const pair = findYesNoOutcomes(detail.outcomes);
  const { title = '', eventNo, eventType, eventMetadata: metadata, marketType } = detail;
  const labels = cleanLabels(pair?.yes.outcomeLabel, pair?.no.outcomeLabel);
  // Teams from the event don't make a detail sports; its kind rests on the market type and the
  // title. The outcomes are described only when the server sends no description, and an empty one
  // from the server stands.
  return toDisplayMarket(
    detail,
    { eventNo, eventType, metadata },
    {
      chance: resolveYesProbability(detail.yesRealtimePrice, detail.noRealtimePrice, pair),
      kind: pair && isBinaryMarketType(marketType) ? 'sports' : kindByWords(marketType, detail.title),
      teams: withEventTeams(pair && binarySidesToTeams(pair), metadata),
      ...labels,
      imageUrl: detail.imageUrl ?? null,
      apiStatus: detail.status ?? '',
      voidReason: detail.voidReason ?? null,
      opensAtIso: detail.opensAt ?? null,
      traded: detail.tradeVolume ?? detail.tradeAmount,
      description:
        detail.description ??
        describeOutcomes(detail.outcomes, { title, ...labels, eventTeams: eventTeamsOf(metadata) }),
      source: detail.source ?? undefined,
    },
  );
}

/**
 * Only the fields that are read, so a caller can pass a small object in place of a whole event
 * row.
 */
type MarketsEvent = Pick<EventRow, 'eventNo' | 'eventType' | 'bannerUrl' | 'metadata'>;

/**
 * Category, metadata and the fallback picture come from the event, since the summary doesn't carry
 * them. No apiStatus is set, so tests such as isMarketClosed go by the mapped status.
 */
export function mapEventMarketSummary(market: EventMarketSummary, event: MarketsEvent): DisplayMarket {
  const { title, yesOutcomeLabel: yesLabel, noOutcomeLabel: noLabel, yesImageUrl, noImageUrl } = market;
  const guess = resolvePartyTeams({ title, yesLabel, noLabel, yesImageUrl, noImageUrl });
  const teams = withEventTeams(guess, event.metadata);
  return toDisplayMarket(market, event, {
    chance: parseSharePriceOrProb(market.yesRealtimePrice) ?? 0.5,
    kind: teams ? 'sports' : kindByWords(event.eventType, market.marketType, title),
    teams,
    ...cleanLabels(yesLabel, noLabel),
    imageUrl: market.imageUrl?.trim() || event.bannerUrl?.trim() || null,
    updatedAtIso: market.updatedAt ?? null,
    traded: market.tradeVolume,
    tradeAmount: parseAmount(market.tradeVolume),
    tagSlugs: market.tagSlugs,
    pinPriority: market.pinPriority ?? null,
  });
}

/**
 * Drops what belongs to the event (number, type, banner, metadata), so mapEventMarketSummary needs
 * the matching event to restore it. tradeAmount is folded into tradeVolume, the only amount read
 * there. A missing price becomes an empty text, which is later read as even odds.
 */
export function mapActiveMarketRowToEventSummary(row: ActiveMarketRow): EventMarketSummary {
  return {
    marketNo: row.marketNo ?? '',
    title: row.title ?? '',
    status: row.status ?? '',
    marketType: row.marketType ?? '',
    yesRealtimePrice: row.yesRealtimePrice ?? '',
    noRealtimePrice: row.noRealtimePrice ?? '',
    buyYesPrice: row.buyYesPrice ?? null,
    buyNoPrice: row.buyNoPrice ?? null,
    closesAt: row.closesAt ?? null,
    tradeVolume: row.tradeVolume ?? row.tradeAmount ?? undefined,
    tradeCount: row.tradeCount ?? undefined,
    imageUrl: row.imageUrl ?? null,
    yesOutcomeLabel: row.yesOutcomeLabel ?? null,
    noOutcomeLabel: row.noOutcomeLabel ?? null,
    yesImageUrl: row.yesImageUrl ?? null,
    noImageUrl: row.noImageUrl ?? null,
    updatedAt: row.updatedAt ?? null,
    tagSlugs: row.tagSlugs,
    categorySlug: row.categorySlug ?? null,
    groupKey: row.groupKey ?? null,
    groupTitle: row.groupTitle ?? null,
    pinPriority: row.pinPriority ?? null,
  };
}

/** The teams' pictures, when both have one. */
export function getMatchupTeams({
  teamA,
  teamB,
}: Pick<DisplayMarket, 'teamA' | 'teamB'>): MatchupCrests | undefined {
  // Both or nothing, so a screen never has to draw half a pair.
  if (!teamA?.imageUrl || !teamB?.imageUrl) return undefined;
  return [
    { url: teamA.imageUrl, accent: teamA.color },
    { url: teamB.imageUrl, accent: teamB.color },
  ];
}

export function matchupTeamsFromEventMetadata(
  metadata: EventMetadata | null | undefined,
): MatchupCrests | null {
  // With no guess to keep, the event's teams are taken when both have pictures; every other case
  // ends as null, not undefined.
  const teams = withEventTeams(null, metadata);
  return (teams && getMatchupTeams(teams)) ?? null;
}
