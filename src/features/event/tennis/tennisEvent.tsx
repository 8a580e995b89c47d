/*
 * Plugs tennis into the event screen: the hero, the tabs and the panel for the "stats" tab. Each
 * takes what it needs from the page, and both hero and panel get the state of the winner market
 * from winnerOf, so they judge the match alike.
 */
import { isTennisWinnerTradable } from '@/features/sports/tennis/tennisMarket';
import { tennisHero } from '@/theme/mediaColors';
import { Box } from '@/ui/primitives';

import type { EventHero, EventPage } from '../eventHeroes';
import { TennisEventHero } from './TennisEventHero';
import { TennisEventTabs } from './TennisEventTabs';
import { TennisLiveScoreboard } from './TennisLiveScoreboard';
import { TennisStatsCard } from './TennisStatsCard';

const isOnWinner = ({ categorySlug }: { categorySlug?: string | null }) => categorySlug === 'match_winner';

/** The page doesn't list a market that has ended, but the match is over with it. */
function winnerOf({ markets, event }: EventPage) {
  const winnerMarket = markets.find(isOnWinner) ?? null;
  // The ended markets count only if the page has no winner market. Then false says that the match
  // is decided, where a plain lack of the market would not.
  const hasEnded = !winnerMarket && [...event.markets, ...event.endedMarkets].some(isOnWinner);
  return { winnerMarket, winnerTradable: hasEnded ? false : isTennisWinnerTradable(winnerMarket) };
}

/** What the screen of a tennis match has of its own. */
export const TENNIS_EVENT: EventHero = {
  color: tennisHero.bg,
  hero: (page) =>
    page.tennis && (
      <TennisEventHero
        match={page.tennis}
        eventStatus={page.event.status}
        {...winnerOf(page)}
        onBack={page.onBack}
      />
    ),
  tabs: ({ tennisTabs: { tabs, active, setActive } }) => (
    <Box paddingHorizontal="pageGutter">
      <TennisEventTabs tabs={tabs} value={active} onChange={setActive} />
    </Box>
  ),
  // The panel belongs to "stats" alone; on the "markets" tab it is null.
  panel: (page) =>
    page.tennis && page.tennisTabs.active === 'stats' ? (
      <Box paddingHorizontal="pageGutter" gap="space3">
        <TennisLiveScoreboard
          match={page.tennis}
          eventStatus={page.event.status}
          winnerTradable={winnerOf(page).winnerTradable}
          fetchedAt={page.fetchedAt}
        />
        <TennisStatsCard match={page.tennis} />
      </Box>
    ) : null,
};
