/*
 * Shows the cricket matches as a list under a row of filter chips and a team search. The filters
 * of the server come first: they decide whether there is a live chip and which chip is selected,
 * and the list waits until they are settled. Chip and search text together form the query and the
 * key of the list. Each row is drawn by a card that opens the event or the trade sheet.
 */
import { type ReactElement, useCallback, useMemo, useState } from 'react';
import { useTranslation } from 'react-i18next';

import type { SportEventRow } from '@/api/events';
import type { MatchListItem } from '@/features/feed/eventMarketList';
import type { TopicPageProps } from '@/features/topics/topicFeed';
import { useTradeSheet } from '@/navigation/useTradeSheet';
import { useNavigationGuard } from '@/navigation/useNavigationGuard';

import { MatchListFeed } from '../feed/MatchListFeed';
import { FeedTeamSearchBar } from '../kit/FeedTeamSearchBar';
import { useTeamSearch } from '../kit/useTeamSearch';
import { cricketAnswerTeams, withTeamNames } from './cricketCardTeams';
import { CricketFilterChips } from './CricketFilterChips';
import {
  CRICKET_LIVE_FILTER,
  cricketEventFilters,
  cricketFilterKey,
  type CricketFilterSet,
  effectiveCricketChip,
  hasCricketChips,
  hasLiveCricket,
} from './cricketFilters';
import { CricketMatchCard } from './CricketMatchCard';
import { buildCricketMatchList } from './cricketMatchList';
import { useCricketFilters } from './useCricketFilters';

const EVENTS_REFRESH_MS = 30_000;

/** The cricket matches of the explore tab, those in play first. */
export function CricketFeedPage({ ctx, isActive, ...page }: TopicPageProps) {
  const { t } = useTranslation();
  const { filters, settled, fetching } = useCricketFilters(isActive);
  const showLive = hasLiveCricket(filters);
  const [selectedId, select] = useSelectedChip(filters, showLive);
  const { text, teamId, active: searching, onSearch } = useTeamSearch();
  const cricket = useMemo(
    () => cricketEventFilters(selectedId, text, teamId, showLive),
    [selectedId, text, teamId, showLive],
  );

  const renderChips = useCallback(
    (trailing: ReactElement) => (
      <CricketFilterChips {...{ filters, selectedId, showLive, trailing }} onSelect={select} />
    ),
    [filters, selectedId, showLive, select],
  );
  // The header stays during a search even if no chips are left, as the search field itself stands
  // in it.
  const header =
    hasCricketChips(filters) || searching ? (
      <FeedTeamSearchBar
        teams={filters.teams}
        label={t('topic.searchTeams')}
        renderChips={renderChips}
        initialSearch={text}
        initialTeamId={teamId}
        onSearch={onSearch}
      />
    ) : null;
  const renderCard = useCallback(
    (item: Item) => <MatchCard item={item} liveEnabled={isActive} />,
    [isActive],
  );

  // `filterMayGo` is set while the filters are being asked again with the live chip selected and
  // no search active: that answer may take the chip away, so an empty list is not yet the last
  // word.
  return (
    <MatchListFeed
      {...page}
      ctx={ctx}
      isActive={isActive}
      buildItems={buildCricketMatchList}
      renderCard={renderCard}
      header={header}
      cricket={cricket}
      ready={settled}
      filterMayGo={fetching && !searching && selectedId === CRICKET_LIVE_FILTER}
      pollingIntervalMs={EVENTS_REFRESH_MS}
      filterKey={cricketFilterKey(selectedId, text, teamId)}
      emptyTitle={
        searching
          ? t('topic.noSearchMatchesTitle', { query: text })
          : t('explore.categoryEmptyTitle', { category: ctx.title })
      }
      emptyBody={t(searching ? 'topic.noTeamMatchesBody' : 'explore.categoryEmptyBody')}
    />
  );
}

/**
 * The chip that counts. The first answer of the server chooses it, in the same drawing: an effect would ask for all
 * matches first. From then on only the user does, and the end of the last live match.
 */
function useSelectedChip(filters: CricketFilterSet, showLive: boolean) {
  // `undefined` means that nothing has been chosen yet, while `null` is a real choice: all
  // matches. Merging the two would let a later answer override the user.
  const [chosen, choose] = useState<string | null>();
  let key = chosen;
  if (key === undefined && hasCricketChips(filters)) key = showLive ? CRICKET_LIVE_FILTER : null;
  // The fallback is stored too, so a match that goes live later brings the chip back but doesn't
  // move the user to it.
  if (key === CRICKET_LIVE_FILTER && !showLive) key = null;
  // Setting state while drawing makes React draw again at once, before the children. The
  // comparison is what ends this: in the next pass `key` equals `chosen`.
  if (key !== chosen) choose(key);
  return [effectiveCricketChip(key ?? null, filters, showLive), choose] as const;
}

type Item = MatchListItem<SportEventRow>;

/**
 * The trade sheet gets the market with team names put in where the answers stand for teams. A
 * result market is always bought on its YES side.
 */
function MatchCard({ item: { event, market }, liveEnabled }: { item: Item; liveEnabled: boolean }) {
  const { openEvent } = useNavigationGuard();
  const { openTrade } = useTradeSheet();
  return (
    <CricketMatchCard
      event={event}
      market={market}
      liveEnabled={liveEnabled}
      onPress={() => openEvent(event.eventNo)}
      onTrade={(side) => openTrade(withTeamNames(market, cricketAnswerTeams(market, event)), side)}
      onTradeResult={(result) => openTrade(result, 'yes')}
    />
  );
}
