/** The markets on who wins a match. Their titles tell which is which. */
import type { TFunction } from 'i18next';

import type { DisplayMarket, EventMetadata } from '@/market/types';

export const CRICKET_RESULT_CATEGORY = 'match_winner';

export type CricketResultSide = 'home' | 'draw' | 'away';

type Metadata = EventMetadata | null | undefined;

/** Formats of several days, whose matches may end without a winner. */
export const MAY_BE_DRAWN = /test|first.?class/i;

const DRAW_TITLE = 'Will the match end in a draw?';
const TEAM_TITLE = /^Will (.+) win the match\?$/;
const ORDER: readonly CricketResultSide[] = ['home', 'draw', 'away'];

const teamOfTitle = (title: string) => TEAM_TITLE.exec(title)?.[1];

export const isCricketResultTitle = (title: string): boolean =>
  title === DRAW_TITLE || teamOfTitle(title) !== undefined;

/** Null where the title doesn't name a side of this event; titles in other languages never do. */
export function cricketResultSide(title: string, metadata: Metadata): CricketResultSide | null {
  if (title === DRAW_TITLE) return 'draw';
  const team = teamOfTitle(title)?.toLowerCase();
  if (team === undefined) return null;
  const isCalled = (name: string | null | undefined) => name?.trim().toLowerCase() === team;
  if (isCalled(metadata?.homeTeamName)) return 'home';
  return isCalled(metadata?.awayTeamName) ? 'away' : null;
}

/** Names a result market among the others of its group. */
export function withCricketMatchResultChip(
  market: DisplayMarket,
  metadata: Metadata,
  t: TFunction,
): DisplayMarket {
  if (!market.groupKey || market.categorySlug !== CRICKET_RESULT_CATEGORY) return market;
  const side = cricketResultSide(market.title, metadata);
  if (side === 'draw') return { ...market, chipLabel: t('football.draw') };
  const team = teamOfTitle(market.title);
  if (team === undefined) return market;
  const shortNames = [metadata?.homeTeamShortName?.trim(), metadata?.awayTeamShortName?.trim()];
  const [own, other] = side === 'home' ? shortNames : [...shortNames].reverse();
  return { ...market, chipLabel: (side && own !== other && own) || team };
}

/** Home, draw, away; as they came where one of them is none of these. */
export function orderCricketResultMarkets<Market extends Pick<DisplayMarket, 'title'>>(
  markets: readonly Market[],
  metadata: Metadata,
): Market[] {
  const sided = markets.map((market) => ({ market, side: cricketResultSide(market.title, metadata) }));
  if (sided.some(({ side }) => side === null)) return [...markets];
  return ORDER.flatMap((side) => sided.filter((one) => one.side === side).map(({ market }) => market));
}
