/*
 * Supplies the render functions with which the event screen shows football: one set for a match
 * with its tabs, another for an open competition with a card for each market. The competition's
 * hero and cards find their team through the same lookup by market number, and both cope with a
 * market that no team matches.
 */
import { memo, useCallback, useMemo } from 'react';

import type { FootballFuture } from '@/features/sports/matches/footballFuture';
import { footballHero } from '@/theme/mediaColors';
import type { CardMarket } from '@/ui/cards/feedCard';
import { Box } from '@/ui/primitives';

import type { EventHero, EventPage } from '../eventHeroes';
import { FootballEventHero } from './FootballEventHero';
import { FootballEventTabs } from './FootballEventTabs';
import { FootballFutureHero } from './FootballFutureHero';
import { FootballFutureTeamCard } from './FootballFutureTeamCard';
import { FootballTabPanel } from './FootballTabPanel';
import { futureTeamName, sortFutureMarketCards } from './futureMarkets';

/** The screen of a football match. */
export const footballEvent: EventHero = {
  color: footballHero.bg,
  hero: ({ football, onBack }) => football && <FootballEventHero match={football} onBack={onBack} />,
  tabs: ({ footballTabs: { tabs, active, setActive } }) => (
    <Box paddingHorizontal="pageGutter">
      <FootballEventTabs tabs={tabs} value={active} onChange={setActive} />
    </Box>
  ),
  // Null without a match, and also on the markets tab, which has no panel here.
  panel: ({ football, footballTabs: { active } }) =>
    football && active !== 'markets' ? (
      <Box paddingHorizontal="pageGutter">
        <FootballTabPanel tab={active} match={football} />
      </Box>
    ) : null,
};

/**
 * Returns the team's own record and not a copy, so the memoised card below sees the same `team` as
 * long as `future` keeps its records.
 */
const teamOf = (future: FootballFuture | null, market: CardMarket) =>
  future?.teams.find(({ marketNo }) => marketNo === market.id) ?? null;

interface FutureTopProps extends Pick<EventPage, 'event' | 'onBack'> {
  future: FootballFuture;
  /** The favourite's. */
  market: CardMarket | undefined;
}

function FutureTop({ event, future, market, onBack }: FutureTopProps) {
  // A market is enough for a leader. When no team matches, the name comes from the title: "Will
  // Real Madrid win La Liga?" gives "Real Madrid". The memo keeps the object the same until the
  // future or the market changes.
  const leader = useMemo(() => {
    const team = market ? teamOf(future, market) : null;
    return market ? { name: team?.name ?? futureTeamName(market.title), team, market } : null;
  }, [future, market]);
  const { competition, kind, teamCount } = future;
  return <FootballFutureHero title={competition ?? event.title} {...{ kind, teamCount, leader, onBack }} />;
}

/** The screen of a competition that nobody has won yet. */
export const footballFutureEvent: EventHero = {
  color: footballHero.bg,
  // Taking the first market as the favourite relies on the list being ordered with the highest
  // `yes` in front. With an empty list it is undefined, and the hero gets no leader.
  hero: ({ event, future, markets, onBack }) =>
    future && <FutureTop market={markets[0]} {...{ event, future, onBack }} />,
  card: (market, page) => (
    <Card market={market} team={teamOf(page.future, market)} onOpen={page.onOpen} onTrade={page.onTrade} />
  ),
  sortMarkets: sortFutureMarketCards,
};

interface CardProps extends Pick<EventPage, 'onOpen' | 'onTrade'> {
  market: CardMarket;
  team: ReturnType<typeof teamOf>;
}

/** Keeps what it hands down the same, so that a tick of one market doesn't draw the cards of all. */
const Card = memo(function Card({ market, team, onOpen, onTrade }: CardProps) {
  // Binds the market, so that the card can be opened without knowing which one it shows.
  const open = useCallback(() => onOpen(market), [onOpen, market]);
  return <FootballFutureTeamCard market={market} team={team} onOpen={open} onTrade={onTrade} />;
});
