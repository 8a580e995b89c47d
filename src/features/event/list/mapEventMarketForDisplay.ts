/*
 * Turns the server's summary of a market into the card that an event's screen shows. The general
 * mapping comes first, then each sport lays its own details over it: the cricket chip, the
 * football teams and wording, the tennis matchup and wording. Each football or tennis step runs
 * when its match is there. The football helpers return a copy or the card they were given, and
 * leave that card unchanged.
 */
import type { TFunction } from 'i18next';

import type { EventDetail } from '@/api/events';
import { withCricketMatchResultChip } from '@/features/sports/cricket/cricketResults';
import type { FootballMarketIndexEntry, FootballMatch } from '@/features/sports/matches/footballMatch';
import type { TennisMatch } from '@/features/sports/matches/tennisMatch';
import { withTennisMatchup, withTennisWording } from '@/features/sports/tennis/tennisMarket';
import { mapEventMarketSummary } from '@/market/mappers';
import type { EventMarketSummary } from '@/market/types';
import type { CardMarket } from '@/ui/cards/feedCard';

import { footballWording, type FootballWording } from './footballWording';

type Event = Pick<EventDetail, 'eventNo' | 'eventType' | 'bannerUrl' | 'metadata'>;

/** By market number. */
export type FootballMarketRefs = ReadonlyMap<string, FootballMarketIndexEntry>;

/**
 * Built once for a match and passed in, so that mapping many markets doesn't search the index
 * again for each.
 */
export const footballMarketRefsOf = ({ marketIndex }: FootballMatch): FootballMarketRefs =>
  new Map(marketIndex.map((reference) => [reference.marketNo, reference]));

export interface DisplayOptions {
  football: FootballMatch | null;
  /** What each market asks about the match. */
  footballMarketRefs?: FootballMarketRefs;
  tennis: TennisMatch | null;
  t: TFunction;
}

export const withFootballMatchup = (market: CardMarket, { home, away }: FootballMatch): CardMarket => ({
  ...market,
  matchup: {
    home: { name: home.name, imageUrl: home.imageUrl },
    away: { name: away.name, imageUrl: away.imageUrl },
  },
});

/**
 * An empty label counts as missing, hence `||`: the market's own text stays instead of a blank
 * button.
 */
export const withFootballWording = (market: CardMarket, wording: FootballWording | null): CardMarket =>
  wording
    ? {
        ...market,
        title: wording.title,
        chipLabel: wording.chipLabel || market.chipLabel,
        yesOutcomeLabel: wording.yesLabel || market.yesOutcomeLabel,
        noOutcomeLabel: wording.noLabel || market.noOutcomeLabel,
      }
    : market;

/** A market of an event as its cards show it, in the words of its sport. */
export function mapEventMarketForDisplay(
  summary: EventMarketSummary,
  event: Event,
  { football, footballMarketRefs, tennis, t }: DisplayOptions,
): CardMarket {
  let market: CardMarket = withCricketMatchResultChip(
    mapEventMarketSummary(summary, event),
    event.metadata,
    t,
  );
  if (football) {
    // Without a reference there is no wording, yet the teams are still added and the market's own
    // title stays.
    const reference = footballMarketRefs?.get(summary.marketNo);
    const wording = reference ? footballWording(reference, football, t) : null;
    market = withFootballWording(withFootballMatchup(market, football), wording);
  }
  return tennis ? withTennisWording(withTennisMatchup(market, tennis), tennis) : market;
}
