import { memo, Suspense, useCallback, useMemo } from 'react';
import { View } from 'react-native';

import { lateComponent } from '@/core/lateComponent';
import type { FootballFuture } from '@/features/sports/matches/footballFuture';
import { footballHero } from '@/theme/mediaColors';
import type { CardMarket } from '@/ui/cards/feedCard';
import { Box } from '@/ui/primitives';

import type { EventHero, EventPage } from '../eventHeroes';
import { futureTeamName, sortFutureMarketCards } from './futureMarkets';

const Hero = lateComponent(async () => (await import('./FootballEventHero')).FootballEventHero);
const Tabs = lateComponent(async () => (await import('./FootballEventTabs')).FootballEventTabs);
const Panel = lateComponent(async () => (await import('./FootballTabPanel')).FootballTabPanel);
const FutureHero = lateComponent(async () => (await import('./FootballFutureHero')).FootballFutureHero);
const TeamCard = lateComponent(async () => (await import('./FootballFutureTeamCard')).FootballFutureTeamCard);

/** Until the hero's code is there. */
const ROOM = <View style={{ height: 190, backgroundColor: footballHero.bg }} />;

/** The screen of a football match. */
export const footballEvent: EventHero = {
  color: footballHero.bg,
  hero: ({ football, onBack }) => (
    <Suspense fallback={ROOM}>{football && <Hero match={football} onBack={onBack} />}</Suspense>
  ),
  tabs: ({ footballTabs: { tabs, active, setActive } }) => (
    <Box paddingHorizontal="pageGutter">
      <Tabs tabs={tabs} value={active} onChange={setActive} />
    </Box>
  ),
  panel: ({ football, footballTabs: { active } }) =>
    football && active !== 'markets' ? (
      <Box paddingHorizontal="pageGutter">
        <Panel tab={active} match={football} />
      </Box>
    ) : null,
};

const teamOf = (future: FootballFuture | null, market: CardMarket) =>
  future?.teams.find(({ marketNo }) => marketNo === market.id) ?? null;

interface FutureTopProps extends Pick<EventPage, 'event' | 'onBack'> {
  future: FootballFuture;
  /** The favourite's. */
  market: CardMarket | undefined;
}

function FutureTop({ event, future, market, onBack }: FutureTopProps) {
  const leader = useMemo(() => {
    const team = market ? teamOf(future, market) : null;
    return market ? { name: team?.name ?? futureTeamName(market.title), team, market } : null;
  }, [future, market]);
  const { competition, kind, teamCount } = future;
  return <FutureHero title={competition ?? event.title} {...{ kind, teamCount, leader, onBack }} />;
}

/** The screen of a competition that nobody has won yet. */
export const footballFutureEvent: EventHero = {
  color: footballHero.bg,
  hero: ({ event, future, markets, onBack }) => (
    <Suspense fallback={ROOM}>
      {future && <FutureTop market={markets[0]} {...{ event, future, onBack }} />}
    </Suspense>
  ),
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
  const open = useCallback(() => onOpen(market), [onOpen, market]);
  return <TeamCard market={market} team={team} onOpen={open} onTrade={onTrade} />;
});
