/*
 * Draws the football topic as one list of matches under a row of chips and a team search.
 * useFootballChips turns the server's tournaments and the held choice into chosen, the chip that
 * counts now; from it the page derives what to ask for and which rows to drop. A search overrides
 * the chips: while it runs, neither a tournament nor a futures filter is passed on, and no row is
 * dropped for being live or not. MatchListFeed gets all this, with ready false until the chips
 * have settled.
 */
import { type ReactElement, useCallback, useState } from 'react';
import { useTranslation } from 'react-i18next';

import type { SportEventRow } from '@/api/events';
import { useFootballLiveConnected } from '@/core/store/live';
import { buildEventMarketList, type MatchListItem } from '@/features/feed/eventMarketList';
import type { TopicPageProps } from '@/features/topics/topicFeed';
import { useTradeSheet } from '@/navigation/useTradeSheet';
import { useNavigationGuard } from '@/navigation/useNavigationGuard';

import { MatchListFeed } from '../feed/MatchListFeed';
import { FeedTeamSearchBar } from '../kit/FeedTeamSearchBar';
import { footballSearchFilters, teamSearchKey } from '../kit/teamSearch';
import { useTeamSearch } from '../kit/useTeamSearch';
import { useFootballTeams, useFootballTournaments } from '../matches/sportFilters';
import { FootballEventCard } from './FootballEventCard';
import {
  FOOTBALL_FUTURES_FILTER,
  FOOTBALL_LIVE_FILTER,
  footballFutureFilter,
  type FootballSelection,
  hasFootballFutures,
  hasLiveFootball,
  isLiveFootballEvent,
  settleSelection,
} from './footballFilters';
import { FootballTournamentChips } from './FootballTournamentChips';

/**
 * Used when the live channel is not connected: polling is then the page's own way to new scores,
 * so it runs four times as often as with pushes.
 */
const REFRESH_MS = 30_000;
/** While the live channel tells of the scores. */
const PUSHED_REFRESH_MS = 120_000;

type Events = readonly SportEventRow[];
/** The server sends them first, though one that has just ended may stand before them. */
const mayMoreBeLive = (events: Events) => events.slice(-1).every(isLiveFootballEvent);

/** The football topic: the matches in play at first, all others a chip away. */
export function FootballFeedPage({ ctx, contentTopPadding, scrollY, isActive }: TopicPageProps) {
  const { t } = useTranslation();
  const { text, teamId, active: searching, onSearch } = useTeamSearch();
  const teams = useFootballTeams(isActive);
  const isPushed = useFootballLiveConnected();
  const { openEvent } = useNavigationGuard();
  const { openTrade } = useTradeSheet();
  const { settled, fetching, chosen, select, ...chips } = useFootballChips(isActive);

  // Both flags are false during a search, so a found team shows its matches whatever their state.
  // With no chip chosen, live matches are left out of the list as long as the live chip is there
  // to hold them.
  const liveOnly = !searching && chosen === FOOTBALL_LIVE_FILTER;
  const hideLive = !searching && chosen === null && chips.showLive;
  const buildItems = useCallback(
    (events: Events, searchText: string) => {
      const items = buildEventMarketList(events, searchText);
      if (!liveOnly && !hideLive) return items;
      // One comparison serves both cases: with liveOnly true it keeps the live matches, and with
      // liveOnly false, which here means hideLive, it keeps the others.
      return items.filter(({ event }) => isLiveFootballEvent(event) === liveOnly);
    },
    [liveOnly, hideLive],
  );
  const renderCard = useCallback(
    (item: MatchListItem) => (
      <FootballEventCard {...item} {...{ openEvent, openTrade }} liveEnabled={isActive} />
    ),
    [openEvent, openTrade, isActive],
  );

  const { tournaments, showLive, showFutures } = chips;
  const renderChips = useCallback(
    (trailing: ReactElement) => (
      <FootballTournamentChips
        {...{ tournaments, showLive, showFutures, trailing }}
        selectedId={chosen}
        onSelect={select}
      />
    ),
    [tournaments, showLive, showFutures, chosen, select],
  );
  // A running search keeps the header even when no chip is left; otherwise the field that clears
  // the search would vanish with it.
  const hasHeader = tournaments.length > 0 || showLive || showFutures || searching;
  // The live and futures chips share chosen with the tournaments, so the id is looked up in the
  // list: for those two chips it comes out undefined and is not sent as a tournament.
  const tournamentId = tournaments.find((one) => one.tournamentId === chosen)?.tournamentId;
  const futureFilter = footballFutureFilter(showFutures, chosen === FOOTBALL_FUTURES_FILTER, !tournamentId);
  // The live chip can go when the tournaments are fetched anew, hence filterMayGo. mayMoreBeLive
  // judges by the last event alone: ended, live gives true; live, upcoming gives false; an empty
  // list gives true, as every does on no elements.
  return (
    <MatchListFeed
      {...{ ctx, contentTopPadding, scrollY, isActive, buildItems, renderCard }}
      ready={settled}
      filterMayGo={fetching && liveOnly}
      footballTournament={searching ? undefined : tournamentId}
      footballFuture={searching ? undefined : futureFilter}
      teamSearch={footballSearchFilters(text, teamId)}
      pollingIntervalMs={isPushed ? PUSHED_REFRESH_MS : REFRESH_MS}
      filterKey={teamSearchKey(text, teamId) ?? chosen}
      moreWanted={liveOnly ? mayMoreBeLive : undefined}
      fillShortList={hideLive}
      header={
        hasHeader ? (
          <FeedTeamSearchBar
            {...{ teams, renderChips, onSearch }}
            label={t('topic.searchTeams')}
            initialSearch={text}
            initialTeamId={teamId}
          />
        ) : null
      }
      emptyTitle={
        searching
          ? t('topic.noSearchMatchesTitle', { query: text })
          : t('explore.categoryEmptyTitle', { category: ctx.title })
      }
      emptyBody={searching ? t('topic.noTeamMatchesBody') : t('explore.categoryEmptyBody')}
    />
  );
}

/** What the page can be narrowed to, and what it is narrowed to now. */
function useFootballChips(isActive: boolean) {
  const { tournaments, futuresCount, liveCount, settled, fetching, error } = useFootballTournaments(isActive);
  const showLive = hasLiveFootball(tournaments, liveCount);
  const showFutures = hasFootballFutures(futuresCount);
  // Undefined until something is settled or pressed, which differs from null, the value of the
  // chip for all leagues.
  const [held, select] = useState<FootballSelection>();
  // Within the same draw: the first request for events already asks for what the chip says.
  // Without an answer, as just after a sign-out, nobody knows whether a match is on.
  const isKnown = settled && !error;
  const selection = isKnown ? settleSelection(held, { tournaments, showLive, showFutures }) : held;
  // Setting state while rendering makes React draw again at once, before any child sees the old
  // value. It ends because settleSelection has to return its own earlier result unchanged; a fresh
  // value each time would loop.
  if (selection !== held) select(selection);
  // A held choice counts only while its chip is on offer. If not, chosen is null and the page
  // behaves as for all leagues, though the choice stays held.
  const isOffered =
    (selection === FOOTBALL_LIVE_FILTER && showLive) ||
    (selection === FOOTBALL_FUTURES_FILTER && showFutures) ||
    tournaments.some(({ tournamentId }) => tournamentId === selection);
  return {
    tournaments,
    settled,
    fetching,
    showLive,
    showFutures,
    select,
    /** The highlighted chip. A tournament that the server leaves out for a while counts again when it is back. */
    chosen: isOffered && selection ? selection : null,
  };
}
